#pragma once

#include <optional>
#include <string>

#include "scenario/page/novel_trance_point.h"

namespace engine {
class Button;
}

namespace Zeph::Novel {

class Answers;

/// How an answer is offered.
struct OptionLook {
  /// It may be given.
  bool isOpen = true;
  /// It was given in an earlier reading: yellow.
  bool wasGiven = false;
  std::optional<RoutePoints> points{};
  friend bool operator==(const OptionLook&, const OptionLook&) = default;
};

/// An interrupted reading goes on with the answers that it has, and a replay with those of earlier readings.
OptionLook LookOf(AnswerLabel option, const Answers& saved, const NovelShareDataArgs& story, bool isOnRoad);

/// What it says, without marks.
std::string WordsOf(const Tag& option);

/// The button of one answer to a story's question.
class NovelDialogButton : public Component {
 public:
  Ref<Button> dialogButton;
  Ref<NovelTrancePoint> points;

  void Show(const Tag& option, const OptionLook& look);
  void Wire(Wires& w) override;
};

}  // namespace Zeph::Novel
