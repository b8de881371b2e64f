#pragma once

#include <optional>
#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/script/tag.h"

namespace engine {
class Label;
}

namespace Zeph::Novel {

struct NovelShareDataArgs;

/// What an answer counts for on one of a partner's two roads: "L" for Law, the pure one, "C" for Chaos, the glossy
/// one.
struct RoutePoints {
  std::string category;
  int points = 0;
  friend bool operator==(const RoutePoints&, const RoutePoints&) = default;
};

/// Only a partner's own story has them.
std::optional<RoutePoints> PointsOf(const NovelShareDataArgs& story, AnswerLabel answer);

/// Shows such points: the sign of the road, and how many.
class NovelTrancePoint : public Component {
 public:
  Ref<Node> imgPure, imgGlossy;
  Ref<Label> txt;

  /// Over a dialog: rises from its right button, fades, and then runs the callback.
  static void Create(Node& dialog, const RoutePoints& data, Action callback);

  void Show(const RoutePoints& data);
  void Wire(Wires& w) override;

 private:
  void Rise(const Action& callback);
};

}  // namespace Zeph::Novel
