#include "closed/storylibrary/story_release_modal.h"

#include "closed/partner/member_data_view.h"
#include "core/util_string.h"
#include "data/partners/user_member_custom.h"
#include "data/tables/partners.h"
#include "data/tables/stories.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph::Partner {
namespace {

const Kind<StoryReleaseModal> kind("StoryReleaseModal");

constexpr const char *ACTIVE_BUTTON_TEXT = "読む", *NEGATIVE_BUTTON_TEXT = "後で読む";
constexpr const char* MESSAGE_STORY_TITLE = "{0} {1}話\nを読みますか?";

Action Closing(const Action& action) {
  return [action] {
    DialogManager::Instance()->DismissAll();
    Run(action);
  };
}

}  // namespace

void StoryReleaseModal::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(txtMessage, "txtMessage")(memberView, "memberView");
}

Ref<StoryReleaseModal> StoryReleaseModal::Create(const Row<User_Member>& card) {
  const UserMemberCustom now(*card);
  const auto next = now.mQuestMembers.At(now.storyReadCount);
  const auto stage = next ? now.mstStages.Find(&m_Quest_Stage::quest_id, next->quest_id) : nullptr;
  if (!stage) return nullptr;
  const auto modal = DialogManager::Instance()->CreateCustomDialog<StoryReleaseModal>("devtools/StoryReleaseModal");
  modal->stageId = stage->stage_id;
  modal->txtMessage->SetText(UtilString::Format(MESSAGE_STORY_TITLE, now.master->name, next->episode_id));
  modal->memberView->Display(card);
  modal->SetPositiveButton({});
  modal->SetNegativeButton({});
  return modal;
}

void StoryReleaseModal::SetPositiveButton(const Action& read) { SetPositiveBtn(ACTIVE_BUTTON_TEXT, Closing(read)); }
void StoryReleaseModal::SetNegativeButton(const Action& later) {
  SetNegativeBtn(NEGATIVE_BUTTON_TEXT, Closing(later));
}

}  // namespace Zeph::Partner
