/*
 * Starts the story of a tapped row. OnClick saves the choice, CallApiTestNovelStart decides
 * between looking, replaying and reading, and AskForWay puts the question of a fork before the
 * story opens. From the tap on, clickFlag keeps further taps out; a refusal or the back key at the
 * question releases it.
 */
#include <map>
#include <utility>

#include "core/settings/util_player_prefs.h"
#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "devtools/novel_list_canvas_controller.h"
#include "devtools/refine_novel_list.h"
#include "engine/base/log.h"
#include "net/connect_container.h"
#include "scenario/story_start.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

namespace Zeph::Novel {
namespace {

// An episode counts as read once as many stories of its route are cleared: with 3 cleared, episode
// 3 is read and episode 4 is not.
bool HasRead(const m_Quest_Member& quest) {
  using Model::Member;
  const auto route = static_cast<Member::NovelType>(quest.novel_type);
  return Member::GetClearStoryCount(quest.member_id, route) >= quest.episode_id;
}

}  // namespace

void NovelListCanvasController::OnClick(const NovelListData& row) {
  // Tests and sets in one step, so a second tap while a story is on its way does nothing.
  if (std::exchange(clickFlag, true)) return;
  UtilPlayerPrefs::SetString(NOVEL_LIST_SELECT_ID, std::to_string(row.stage_id));
  UtilPlayerPrefs::SetInt(NOVEL_LIST_INDEX, index);
  refineNovelList->SaveValue();
  // Rows that are not partner stories carry no card, and neither does a partner's row if the
  // player holds none; StoryStart is asked then.
  CallApiTestNovelStart(row.stage_id, row.user_member ? row.user_member : StoryStart::CardOf(row.stage_id));
}

void NovelListCanvasController::CallApiTestNovelStart(int stageId, const Row<User_Member>& card) {
  LogInfo("CallAPITestNovelStart");
  const auto partners = StoryStart::PartnersQuest(stageId);
  // Read for the first time, a partner's story changes his card: without one there is nothing to record.
  const bool isLook = isNovelList || (!isHistory && partners && !card);
  // Looking goes first, so the two flags are never both true. In "isQuest" mode a partner's
  // episode that was already read becomes a replay.
  const bool isReplay = !isLook && (isHistory || (partners && HasRead(*partners)));
  const std::map<std::string, bool> flags = {
      {"is_novel_list", isLook}, {"is_history", isReplay}, {"is_local", isLocal}};

  const StoryStart::Ready goOn = StoryStart::FromPage(*this, flags);
  const auto open = WhileThere(*this, [this, goOn](const NovelShareData& story) { AskForWay(story, goOn); });
  // The page may be gone when the refusal comes, so the flag is touched only if the Ref still
  // holds. The reason is shown either way.
  const auto refused = [self = Ref(this)](const Answer& reason) {
    if (self) self->clickFlag = false;
    CommonDialog::OkOnly("", AnswerAs<std::string>(reason));
  };
  const auto start = isLook ? StoryStart::Look : isReplay ? StoryStart::ReadAgain : StoryStart::Read;
  start(stageId, card, open, refused);
}

/// Where the story parts the developer chooses, whatever the player has answered.
void NovelListCanvasController::AskForWay(const NovelShareData& story, const StoryStart::Ready& open) {
  story->SetData(std::exchange(story->api, {}));
  const int stageId = FirstStage(story->stage_id);
  // Stages without an entry in the jump table open at once, without a question.
  if (!m_novel_jump.Find(&m_Novel_Jump::stage_id, stageId)) return open(story);
  DialogManager& dialogs = *DialogManager::Instance();
  // Makes the action for one answer. It keeps its own copies of story and open, because the tap
  // comes after AskForWay has returned. The way, 1 or 2, is stored before the story opens, so that
  // it is there to be read.
  const auto choose = [story, open, &dialogs](int way) {
    return [=, &dialogs] {
      dialogs.Dismiss();
      story->jump_selection = {way};
      open(story);
    };
  };
  const auto question = dialogs.CreateBasicDialog("if", "選択した選択肢を選択してください");
  question->SetSize(DialogSize::SS)->SetNegativeBtn("選択肢１", choose(1))->SetPositiveBtn("選択肢２", choose(2));
  // Leaving the question opens nothing, so the list must take taps again.
  question->SetAndroidBackKeyCallBack([self = Ref(this), &dialogs] {
    dialogs.Dismiss();
    if (self) self->clickFlag = false;
  });
  dialogs.Show(question);
}

}  // namespace Zeph::Novel
