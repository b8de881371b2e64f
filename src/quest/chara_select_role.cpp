#include "quest/chara_select_role.h"

#include "core/config/game_config.h"
#include "core/message_config.h"
#include "core/settings/util_player_prefs.h"
#include "data/user_info.h"
#include "engine/scene/node.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/story_start.h"
#include "storylibrary/quest_main_story_chapter_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/system/base_content_page.h"

namespace Zeph::Quest::CharaSelect {
namespace {

constexpr double farewellSeconds = 1;  // the partner is shown once more before his story begins

}  // namespace

BaseContentPage& ICharaSelectRole::Page() const { return *Ref<BaseContentPage>(node->Get<BaseContentPage>()); }

void ShowErrorDialog(const CharaSelectData& partner) {
  std::string message = "このパートナーを選ぶには\n以下のパートナを\nクリアしている必要があります\n\n";
  for (const auto& [name, isCleared] : partner.conditions) {
    message += name + (isCleared ? "編(クリア済)\n" : "編(未クリア)\n");
  }
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog(partner.name, message));
}

// ---------------------------------------------------------------- the main story

void MainQuestRole::OnSelect(const CharaSelectData& partner) {
  if (!partner.IsOpen()) return ShowErrorDialog(partner);
  const auto choose = [self = Ref<MainQuestRole>(this), id = partner.main_member_id] {
    DialogManager::Instance()->Dismiss();
    if (self) self->Choose(id);
  };
  DialogManager* dialogs = DialogManager::Instance();
  const auto question = dialogs->CreateBasicDialog(
      partner.name, "彼をパートナーにして\nよろしいですか？\n\n※パートナーは\nいつでも変更することができます",
      MessageConfig::BUTTON_OK, choose, "キャンセル", {});
  question->SetSize(DialogSize::M);
  dialogs->Show(question);
}

void MainQuestRole::Choose(MainMemberId partner) {
  if (isBusy) return;
  isBusy = true;
  if (GameManager::Instance()->userInfo->IsTutorial()) {
    if (const auto chosen = Page().GetArgs<CharaSelectCanvasController::Args>().onChosen) return chosen(partner);
  }
  ConnectContainer request("quest/mainmember/change");
  request.argParams["main_member_id"] = static_cast<int>(partner);
  const Ref<MainQuestRole> self(this);
  GameManager::Instance()->AccessRequest(
      std::move(request),
      [self](const Answer&) {
        UtilPlayerPrefs::DeleteKey(GameConfig::PlayerPrefs::NOVEL_NEXT_CHARA_SELECT);
        if (self) self->StartRoutine(self->BeginStory());
      },
      Stay());
}

Routine MainQuestRole::BeginStory() {
  co_await Seconds(farewellSeconds);
  const Ref<MainQuestRole> self(this);
  const auto open = [self](const Novel::NovelShareData& story) {
    if (!self) return;
    story->nextScene = "Home";
    self->Page().GoTo<Novel::NovelCanvasController>(story);
  };
  Novel::StoryStart::Read(Novel::StoryStart::NextStage(), {}, open, Stay());
}

AnswerAction MainQuestRole::Stay() {
  return [self = Ref(this)](const Answer& reason) {
    if (self) self->isBusy = false;
    Novel::StoryStart::TellWhy()(reason);
  };
}

// ---------------------------------------------------------------- memories

void MemoryRole::OnSelect(const CharaSelectData& partner) {
  if (!DataAccess::GetChapterList(partner.main_member_id).empty()) {
    return Page().GoTo<Memory::ChapterCanvasController>({.memberID = partner.main_member_id});
  }
  if (!partner.IsOpen()) return ShowErrorDialog(partner);
  CommonDialog::OkOnly("", "メインストーリーを進めることで\n物語を読み返すことができます");
}

// ---------------------------------------------------------------- free quests

void FreeQuestRole::OnSelect(const CharaSelectData& partner) {
  Page().StartNextScene("QuestFreeRenewal", partner.main_member_id);
}

}  // namespace Zeph::Quest::CharaSelect
