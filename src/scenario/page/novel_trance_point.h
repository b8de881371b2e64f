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
struct NovelTrancePointData {
  std::string category;
  int points = 0;
  friend bool operator==(const NovelTrancePointData&, const NovelTrancePointData&) = default;
};

/// The points of an answer. Only a partner's own story has any.
std::optional<NovelTrancePointData> CreateParameter(const NovelShareDataArgs& story, AnswerLabel answer);

/// Shows such points: the sign of the road, and how many.
class NovelTrancePoint : public Component {
 public:
  Ref<Node> imgPure, imgGlossy;
  Ref<Label> txt;

  /// Shows the points over a dialog: they rise from its right button, fade, and then the callback runs.
  static void Create(Node& dialog, const NovelTrancePointData& data, Action callback);

  void Show(const NovelTrancePointData& data);
  void Wire(Wires& w) override;

 private:
  void Rise(const Action& callback);
};

}  // namespace Zeph::Novel
