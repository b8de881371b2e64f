#pragma once

#include <optional>
#include <string>

#include "scenario/page/novel_trance_point.h"

namespace engine {
class Button;
}

namespace Zeph::Novel {

class Answers;

/// Grey answers can't be chosen, yellow ones were in an earlier reading.
enum class ColorType { Normal, Grey, Yellow };

/// How an answer is offered.
struct NovelDialogButtonData {
  ColorType color = ColorType::Normal;
  std::optional<NovelTrancePointData> points{};
  friend bool operator==(const NovelDialogButtonData&, const NovelDialogButtonData&) = default;
};

/// In an interrupted reading only the answer that was given can be chosen again, in a replay only those of earlier
/// readings.
NovelDialogButtonData LookOf(AnswerLabel option, const Answers& saved, const NovelShareDataArgs& story,
                             bool isPartners);

/// The answer's words without markup.
std::string WordsOf(const Tag& option);

/// The button of one answer to a story's question.
class NovelDialogButton : public Component {
 public:
  Ref<Button> dialogButton;
  Ref<NovelTrancePoint> points;

  void Show(const Tag& option, const NovelDialogButtonData& look);
  void Wire(Wires& w) override;
};

}  // namespace Zeph::Novel
