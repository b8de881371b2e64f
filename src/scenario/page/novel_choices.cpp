#include "scenario/page/novel_choices.h"

#include <algorithm>
#include <utility>

#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout_group.h"
#include "scenario/novel_app.h"
#include "scenario/page/novel_dialog_button.h"
#include "scenario/state/novel_reducers.h"
#include "scenario/state/novel_save.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelChoices> kind("NovelChoices");

constexpr double appears = 0.2, givesWay = 0.1;  // seconds
constexpr double noticed = 0.5;
constexpr double patience = 1;  // with a dialog that closes
/// More than three answers stand closer together, or they would hide the face of the person who asks.
constexpr size_t roomy = 3;
constexpr float lowHeight = 84, lowSpacing = 8;
constexpr Vec2 confirmationPlace{0, 100};

/// Whether answers give points, which count for one of a partner's two roads.
bool IsPartners(const NovelApp& app) { return app.questCategory == NovelApp::Q_CATEGORY_4_PARTNER; }

AnswerLabel LabelOf(const Tag& option) { return AnswerLabel::Read(option.Text("target")).value_or(AnswerLabel()); }

}  // namespace

void NovelChoices::Wire(Wires& w) {
  w(dialog, "dialog")(buttonParent, "ButtonPanel");
  roomySpacing = buttonParent->spacing.y;
}

void NovelChoices::Perform(const Delivery& tag) {
  if (!tag.IsLive()) return;
  if (tag->Is("jump")) return tag.Jump(tag->Text("target"));
  if (tag->Is("if")) {
    return tag.Jump(NovelReducers::BranchTarget(tag.GetTag(), app->novelShareDataArgs->jump_selection));
  }
  if (tag->Is("dialog_load")) {
    options.push_back(tag.GetTag());
    return tag.ReadNext();
  }
  if (tag->Is("dialog_show")) Ask(tag);
}

// ---------------------------------------------------------------- a question

void NovelChoices::Ask(const Delivery& question) {
  // A question without answers must not hold the reader for ever.
  if (options.empty()) return question.ReadNext();
  question.Claim();
  asked = question;
  app->Save();
  app->isSpecialSkip = false;
  AddButtons();
  dialog->node->SetActive(true);
  StartRoutine(Appear());
}

/// Whoever is still turning pages when a question comes has chosen nothing yet.
Routine NovelChoices::Appear() {
  dialog->SetAlpha(0);
  Fade(1, appears);
  dialog->isInteractable = false;
  co_await Seconds(noticed);
  dialog->isInteractable = true;
}

void NovelChoices::Fade(float alpha, double seconds) {
  fade.Cancel();
  fade = App::Get().tweens.Alpha(*dialog, alpha, seconds);
}

void NovelChoices::AddButtons() {
  std::vector<NovelDialogButtonData> looks;
  for (const Tag& option : options) {
    looks.push_back(LookOf(LabelOf(option), app->answers, *app->novelShareDataArgs, IsPartners(*app)));
  }
  // An update may have removed the answer that was given then.
  const bool hasWayOn = std::ranges::any_of(looks, [](const auto& look) { return look.color != ColorType::Grey; });
  const bool isRoomy = options.size() <= roomy;
  buttonParent->spacing.y = isRoomy ? roomySpacing : lowSpacing;
  for (size_t i = 0; i < options.size(); ++i) {
    if (!hasWayOn) looks[i].color = ColorType::Normal;
    const Ref<Node> made = App::Get().templates.Instantiate("novel/NovelDialogButton", buttonParent->node);
    auto& button = PartOf<NovelDialogButton>(*made);
    button.Show(options[i], looks[i]);
    if (!isRoomy) made->SetSize({made->Size().x, lowHeight});
    OnTap(*button.dialogButton, *this, [this, option = options[i]] { OnDialogClick(option); });
  }
}

// ---------------------------------------------------------------- its answer

void NovelChoices::OnDialogClick(const Tag& option) {
  DialogManager& dialogs = *DialogManager::Instance();
  const Ref confirmation = dialogs.CreateBasicDialog(WordsOf(option), "この選択肢でよろしいですか？");
  confirmation->Title->SetPlain(true);
  confirmation->SetSize(DialogSize::SS)->SetNegativeBtn("いいえ")->SetPositiveBtn("はい", [=, self = Ref(this)] {
    self->OnConfirmed(option, *confirmation);
  });
  dialogs.Show(confirmation.Get());
  confirmation->node->SetAnchoredPosition(confirmationPlace);
  StartRoutine(GiveWay(confirmation));
}

/// From under the dialog the answers would stand out like a second edge of its paper.
Routine NovelChoices::GiveWay(Ref<SimpleDialog> confirmation) {
  Fade(0, givesWay);
  const auto isGone = [confirmation] { return !confirmation; };
  co_await Until(isGone);
  if (asked) Fade(1, appears);
}

/// The answer is final: the dialog takes no more input.
void NovelChoices::OnConfirmed(const Tag& option, SimpleDialog& confirmation) {
  const NovelShareDataArgs& story = *app->novelShareDataArgs;
  const auto points = IsPartners(*app) && !story.isHistory ? CreateParameter(story, LabelOf(option)) : std::nullopt;
  if (!points) return OnDialogPositive(option);
  confirmation.SetAndroidBackKeyCallBack([] {});
  NovelTrancePoint::Create(*confirmation.node, *points,
                           [self = Ref(this), option] { self->OnDialogPositive(option); });
}

void NovelChoices::OnDialogPositive(const Tag& option) {
  if (!asked) return;
  const AnswerLabel label = LabelOf(option);
  app->answers.Set(label.question, label.answer);
  if (app->IsMarked()) {
    NovelSave::Instance().SaveSelection(app->answers.Text(), app->novelShareDataArgs->stage_id);
  }
  DialogManager::Instance()->Dismiss();
  Close();
  StartRoutine(GoOn(*std::exchange(asked, std::nullopt), option.Text("target")));
}

/// The story only goes on once the dialog has closed, and the answer is on the disk or its reader knows.
Routine NovelChoices::GoOn(Delivery question, std::string label) {
  const double end = GameTime() + patience;
  co_await Until([end] { return !DialogManager::Instance()->IsShow() || GameTime() > end; });
  co_await app->TellOfRefusal();
  question.Jump(label);
}

void NovelChoices::Close() {
  options.clear();
  dialog->node->SetActive(false);
  for (const auto& button : buttonParent->node->GetBelow<NovelDialogButton>(true)) button->node->Destroy();
}

}  // namespace Zeph::Novel
