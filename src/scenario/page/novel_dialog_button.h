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
  /// The reader can choose it.
  bool isOpen = true;
  /// It was chosen in an earlier reading, and is yellow.
  bool wasGiven = false;
  std::optional<RoutePoints> points{};
  friend bool operator==(const OptionLook&, const OptionLook&) = default;
};

/// In an interrupted reading only the answer that was given can be chosen again, in a replay only those of earlier
/// readings.
OptionLook LookOf(AnswerLabel option, const Answers& saved, const NovelShareDataArgs& story, bool isOnRoad);

/// The answer's words without markup.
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
