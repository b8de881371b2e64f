#include "scenario/page/novel_dialog_button.h"

#include <algorithm>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/text/utf.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "scenario/novel_share_data_args.h"
#include "scenario/page/story_text.h"
#include "scenario/state/answers.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelDialogButton> kind("NovelDialogButton");

}  // namespace

NovelDialogButtonData LookOf(AnswerLabel option, const Answers& saved, const NovelShareDataArgs& story,
                             bool isPartners) {
  const bool isRecorded = !story.isHistory && !story.isNovelList;
  const int given = isRecorded ? saved.At(option.question) : 0;
  if (given != 0 && given != option.answer) return {ColorType::Grey};

  const size_t question = static_cast<size_t>(option.question) - 1;
  if (question >= story.selection.size() || story.selection[question].empty()) return {};
  const auto& earlier = story.selection[question];
  const bool wasGiven = std::ranges::find(earlier, option.answer) != earlier.end();
  if (!wasGiven) return {story.isHistory ? ColorType::Grey : ColorType::Normal};
  return {story.isHistory ? ColorType::Normal : ColorType::Yellow,
          isPartners ? CreateParameter(story, option) : std::nullopt};
}

std::string WordsOf(const Tag& option) { return ToUtf8(StoryText::ReadMessage(option).plain); }

void NovelDialogButton::Wire(Wires& w) {
  dialogButton = node->Get<Button>();
  w(points, "points");
}

void NovelDialogButton::Show(const Tag& option, const NovelDialogButtonData& look) {
  node->name = option.Text("target");
  dialogButton->SetStyle(look.color == ColorType::Yellow ? "answer-given" : "answer");
  dialogButton->SetText(WordsOf(option));
  dialogButton->label->SetPlain(true);
  dialogButton->SetInteractable(look.color != ColorType::Grey);
  points->node->SetActive(look.points.has_value());
  if (look.points) points->Show(*look.points);
}

}  // namespace Zeph::Novel
