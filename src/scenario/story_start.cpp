#include "scenario/story_start.h"

#include <utility>

#include "core/message_config.h"
#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/store/json.h"
#include "game/app_connect.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "quest/data_access.h"
#include "scenario/novel_app.h"
#include "scenario/page/novel_canvas_controller.h"
#include "storylibrary/event_stories.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/system/base_content_page.h"

namespace Zeph::Novel::StoryStart {
namespace {

int GetQuestCategory(int stageId) {
  const auto stage = Master().m_quest_stage.Find(&m_Quest_Stage::stage_id, stageId);
  const auto quest = stage ? Master().m_quest.Find(&m_Quest::quest_id, stage->quest_id) : nullptr;
  return quest ? quest->quest_category : NovelApp::Q_CATEGORY_0_NONE;
}

constexpr const char* MISSING =
    "このストーリーは\nゲームのデータにありません\n\nここまでの進行状況は\n保持されています";

Refused OrTell(const Refused& refused) { return refused ? refused : TellWhy(); }

NovelShareData OfStage(int stageId, const Row<User_Member>& card) {
  auto story = std::make_shared<NovelShareDataArgs>();
  story->stage_id = std::to_string(stageId);
  story->user_member = card;
  return story;
}

/// For a reading that records nothing. Its answer names no stage: the one that was asked for counts.
void Ask(const char* path, bool NovelShareDataArgs::* reading, int stageId, const Row<User_Member>& card,
         const Ready& ready, const Refused& refused) {
  ConnectContainer request(path);
  request.argParams["stage_id"] = stageId;
  request.argParams["user_member_id"] = card ? card->user_member_id : 0;
  GameManager::Instance()->AccessRequest(
      std::move(request),
      [reading, stageId, card, ready](const Answer& answer) {
        const NovelShareData story = OfStage(stageId, card);
        story->api = answer;
        (*story).*reading = true;
        ready(story);
      },
      OrTell(refused));
}

}  // namespace

Ready FromPage(BaseContentPage& page, std::any back) {
  return [page = Ref(&page), back = std::move(back)](const NovelShareData& story) {
    if (!page) return;
    story->prevScene = page->pageName;
    story->args = back;
    page->GoTo<NovelCanvasController>(story);
  };
}

Refused TellWhy(Action then) {
  return [then = std::move(then)](const Answer& reason) {
    const auto* words = std::any_cast<std::string>(&reason);
    CommonDialog::OkOnly(MessageConfig::COMMON_ERROR_TITLE, words ? *words : MessageConfig::NETWORK_DATA_ERROR,
                         then);
  };
}

void Read(int stageId, const Row<User_Member>& card, const Ready& ready, const Refused& refused) {
  if (!Master().m_quest_stage.Find(&m_Quest_Stage::stage_id, stageId)) return OrTell(refused)(std::string(MISSING));
  const int category = GetQuestCategory(stageId);
  // These belong to no route.
  if (category == NovelApp::Q_CATEGORY_10_PROLOGUE || category == NovelApp::Q_CATEGORY_99_TUTORIAL) {
    const NovelShareData story = OfStage(stageId, card);
    story->isPrologue = true;
    return ready(story);
  }
  const auto active = GetActiveUserQuest(User());
  const int member = card ? static_cast<int>(card->user_member_id) : active ? active->main_member_id : 0;
  AppConnect::NovelStartRequest(
      stageId, member, false,
      [card, ready](const Answer& answer) {
        auto story = std::make_shared<NovelShareDataArgs>(answer);
        story->user_member = card;
        ready(story);
      },
      OrTell(refused));
}

void ReadAgain(int stageId, const Row<User_Member>& card, const Ready& ready, const Refused& refused) {
  Ask("quest/novel/history", &NovelShareDataArgs::isHistory, stageId, card, ready, refused);
}

void Look(int stageId, const Row<User_Member>& card, const Ready& ready, const Refused& refused) {
  Ask("quest/novel/resource", &NovelShareDataArgs::isNovelList, stageId, card, ready, refused);
}

void ReadOfEvent(const Quest::EventStoryData& asked, const Ready& ready, Action missed) {
  ConnectContainer request(UtilString::Format("event{0:D3}/quest/novel/history/start", asked.eventType));
  if (!GameManager::IsAnswered(request.Url()))
    return CommonDialog::OkOnly("", MessageConfig::NOT_YET_MESSAGE, std::move(missed));
  request.argParams["event_id"] = asked.eventId;
  request.argParams["stage_id"] = asked.stageId;
  GameManager::Instance()->AccessRequest(
      std::move(request),
      [asked, ready](const Answer& answer) {
        const NovelShareData story = OfStage(asked.stageId, nullptr);
        story->api = answer;
        story->event = std::make_shared<const Quest::EventStoryData>(asked);
        ready(story);
      },
      TellWhy(missed));
}

int NextStage() {
  const auto quest = GetNextQuest(User(), Master());
  return quest ? Quest::DataAccess::GetStageId(quest->quest_id) : 0;
}

Row<m_Quest_Member> PartnersQuest(int stageId) {
  const auto stage = Master().m_quest_stage.Find(&m_Quest_Stage::stage_id, stageId);
  return stage ? Master().m_quest_member.Find(&m_Quest_Member::quest_id, stage->quest_id) : nullptr;
}

Row<User_Member> CardOf(int stageId) {
  const auto quest = PartnersQuest(stageId);
  return quest ? Model::Member::GetCardOf(quest->member_id) : nullptr;
}

}  // namespace Zeph::Novel::StoryStart
