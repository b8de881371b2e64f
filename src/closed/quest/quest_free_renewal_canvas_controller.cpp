/*
 * Lists the quests of one kind, chosen by arguments that outlive the page in a table shared by the
 * whole file. OnStart settles these arguments and then goes one of two ways: ShowStory lists
 * episodes of the main story, while OpenBooks gathers the partners who have maps and leaves it to
 * Turn and ShowBooks to leaf through them. There pageNo picks the partner and mapID the chosen
 * map, and a change of either ends in ShowBooks, which draws the list and the partner anew. Open
 * holds back the fade-in until the pictures have come.
 */
#include "closed/quest/quest_free_renewal_canvas_controller.h"

#include <algorithm>

#include "closed/quest/map_data.h"
#include "closed/quest/partner_view.h"
#include "closed/quest/quest_top_canvas_controller.h"
#include "closed/quest/remain_time.h"
#include "core/message_config.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "net/cache/util_file.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/story_start.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph::Quest {
namespace {

const Kind<QuestFreeRenewalCanvasController> kind("QuestFreeRenewalCanvasController");

using CharaSelect::CharaSelectType;

/// The arguments of the last visit.
ArgsKeepTable argsKeep;

// Null marks a kind that this page can't list; OnStart then goes back.
const char* TitleOf(CharaSelectType type) {
  switch (type) {
    case CharaSelectType::MAIN_QUEST:
      return "メインクエスト";
    case CharaSelectType::FREE_QUEST:
      return "フリークエスト";
    case CharaSelectType::YOUBI_QUEST:
      return "曜日クエスト";
    case CharaSelectType::IKUSEI_QUEST:
      return "育成クエスト";
    default:
      return nullptr;
  }
}

Rows<m_Quest_Map> MapsOf(const m_Main_Member& partner) {
  return Master().m_quest_map.Where(
      [&](const m_Quest_Map& map) { return map.main_member_id == partner.main_member_id; });
}

/// A map is open once the player has been there.
bool IsOpen(const m_Quest_Map& map) {
  return !DataAccess::GetQuestMapList(MainMemberId{map.main_member_id}, map.map_id, true).empty();
}

/// The next episode, and below it those before, the last one first. A finished story has no next one: all of it is
/// listed from its beginning.
std::vector<MapData> StoryLines() {
  const auto [type, partner, map] = argsKeep;
  auto lines =
      partner == MainMemberId{} ? DataAccess::GetActiveMapList() : DataAccess::GetQuestMapList(partner, map);
  const auto next = std::ranges::find(lines, true, &MapData::isPlay);
  const bool isFinished = next == lines.end();
  // With nothing to play, next is the end, and next + 1 would lie beyond it. Otherwise the
  // episodes after the next one go: of 1, 2, 3 (next), 4, 5 there remain 1, 2, 3, which are shown
  // as 3, 2, 1.
  if (!isFinished) lines.erase(next + 1, lines.end());
  // Fights are dropped after the search, not before it. So a fight that comes next still marks
  // where to cut and keeps the list turned round, though it gets no row itself.
  std::erase_if(lines, [](const MapData& one) { return !one.IsNovel() || !(one.isPlay || one.isClear); });
  if (!isFinished) std::ranges::reverse(lines);
  return lines;
}

}  // namespace

void QuestFreeRenewalCanvasController::ClearArgs() { argsKeep = {}; }
// A cleared table holds NONE, as does one that no visit has filled yet.
bool QuestFreeRenewalCanvasController::HasArgs() { return argsKeep.charaSelectType != CharaSelectType::NONE; }

void QuestFreeRenewalCanvasController::Wire(Wires& w) {
  w(view, "view")(charaPlate, "charaPlate")(charaName, "charaName");
  w(btnPageLeft, "PageLeft")(btnPageRight, "PageRight")(remainTime, "remainTime");
  w(questSelectScrollView, "questSelectScrollView")(scrollBack, "scrollBack")(txtEmpty, "txtEmpty");
}

std::string QuestFreeRenewalCanvasController::GetBGName() const {
  return argsKeep.charaSelectType == CharaSelectType::MAIN_QUEST ? "quest_bg_005" : "quest_bg_018";
}

void QuestFreeRenewalCanvasController::OnStart() {
  // When neither kind of argument is given, the table keeps what the last visit left. A bare
  // partner id replaces the whole table, so an older map_id falls back to 0.
  if (const auto* given = FindArgs<Args>()) argsKeep = *given;
  if (const auto* partner = FindArgs<MainMemberId>()) argsKeep = {CharaSelectType::FREE_QUEST, *partner};
  const CharaSelectType type = argsKeep.charaSelectType;
  const char* title = TitleOf(type);
  // Leaves before a handler is bound or the routine started.
  if (!title) return StartPrevScene();
  ChangeTitle(title);
  onPrevClick = [this] { StartPrevSceneBySelect(Top::QuestTopCanvasController::PAGE); };
  OnEveryTap(*btnPageLeft, *this, [this] { Turn(-1); });
  OnEveryTap(*btnPageRight, *this, [this] { Turn(1); });
  remainTime->SetType(type);
  // Both ways ask for pictures, so they come before Open: its wait could otherwise find nothing on
  // its way and fade in too early.
  type == CharaSelectType::MAIN_QUEST ? ShowStory() : OpenBooks();
  StartRoutine(Open());
}

/// The page appears once its pictures have come.
Routine QuestFreeRenewalCanvasController::Open() {
  co_await Until([this] { return !view->IsComing() && !scrollBack->IsComing(); });
  SetFadeEffectSkip(false);
  StartFadeInEffect();
}

void QuestFreeRenewalCanvasController::ShowPartner(const Row<m_Main_Member>& partner, const Row<m_Quest_Map>& map) {
  // Without a partner the plate is hidden, and the view and the name keep what they last showed.
  charaPlate->SetActive(partner != nullptr);
  if (!partner) return;
  view->Show(*partner, map);
  charaName->SetText(partner->name);
}

// ---------------------------------------------------------------- the main story

void QuestFreeRenewalCanvasController::ShowStory() {
  const std::vector<MapData> lines = StoryLines();
  txtEmpty->SetActive(lines.empty());
  const auto draw = [](ListRow& row, const MapData& episode) {
    // The tables may lack the quest; its row then stays, with an empty title.
    const auto quest = Master().m_quest.Find(&m_Quest::quest_id, episode.questID);
    auto& button = row.Part<Button>();
    button.SetStyle(episode.isPlay ? "rich-row-next" : "rich-row-read");
    button.SetText(quest ? quest->name : "");
    button.SetNote(DataAccess::GetChapterName(episode.chapter) + "　第" + std::to_string(episode.episode) + "話");
  };
  questSelectScrollView->SetDataList(lines, draw).OnTap(*this, [this](const MapData& episode) {
    OnClickEpisode(episode);
  });
  const auto [type, partner, map] = argsKeep;
  // The same choice as in StoryLines, so that the partner shown is the one whose episodes are
  // listed.
  if (partner == MainMemberId{}) return ShowPartner(DataAccess::GetActiveMainChara(), DataAccess::GetMap());
  ShowPartner(DataAccess::GetMainChara(partner), Master().m_quest_map.Find(&m_Quest_Map::map_id, map));
}

/// A first reading ends at home, as any main story does. It leads to the top only when it can't go on.
void QuestFreeRenewalCanvasController::OnClickEpisode(const MapData& episode) {
  using namespace Novel;
  // An episode already read is opened with argsKeep, so that the way back leads to this same list.
  if (!episode.isPlay) {
    return StoryStart::ReadAgain(episode.stageID, nullptr, StoryStart::FromPage(*this, argsKeep));
  }
  const auto open = [this](const NovelShareData& story) {
    story->prevScene = Top::QuestTopCanvasController::PAGE;
    GoTo<NovelCanvasController>(story);
  };
  StoryStart::Read(episode.stageID, nullptr, WhileThere(*this, open));
}

// ---------------------------------------------------------------- the others

/// For the partners who have maps: the page would be empty for others.
void QuestFreeRenewalCanvasController::OpenBooks() {
  scrollBack->Show(PageBGLoader::GetBGFullPath("quest_bg_008"));
  for (const CharaSelectData& one : DataAccess::GetMainCharaSelectData()) {
    const auto partner = DataAccess::GetMainChara(one.main_member_id);
    if (MapsOf(*partner).empty()) continue;
    // Taken before the push, the size is the place he is about to get: after two others he is
    // number 2. If he has no maps, he was skipped above and pageNo stays 0.
    if (one.main_member_id == argsKeep.main_member_id) pageNo = static_cast<int>(memberList.size());
    memberList.push_back(partner);
  }
  // A turn by no steps makes the first drawing and sets the arrows.
  Turn(0);
}

void QuestFreeRenewalCanvasController::Turn(int steps) {
  const int last = static_cast<int>(memberList.size()) - 1;
  // With three partners last is 2, so a step of 1 from page 2 stays there. With none last is -1;
  // the max lifts the upper bound to 0, since std::clamp needs one that isn't below the lower.
  // Both arrows are then hidden, as 0 > 0 and 0 < -1 are false.
  pageNo = std::clamp(pageNo + steps, 0, std::max(0, last));
  btnPageLeft->node->SetActive(pageNo > 0);
  btnPageRight->node->SetActive(pageNo < last);
  // The chosen map belonged to the partner just left. It must be reset before ShowBooks, which
  // marks a row and picks the background by it.
  mapID = 0;
  ShowBooks();
}

void QuestFreeRenewalCanvasController::ShowBooks() {
  txtEmpty->SetActive(memberList.empty());
  // Returns before memberList is indexed, which would be out of range when it is empty. The active
  // partner then stands before his own background.
  if (memberList.empty()) return ShowPartner(DataAccess::GetActiveMainChara(), nullptr);
  const auto partner = memberList[pageNo];
  const Rows<m_Quest_Map> maps = MapsOf(*partner);
  // Captures the page and no local variable, so it can be kept after this method has returned.
  const auto draw = [this](ListRow& row, const m_Quest_Map& map) {
    const auto series = Master().m_asset_ip.Find(&m_Asset_Ip::ip_id, map.ip_id);
    auto& button = row.Part<Button>();
    // Being locked counts before being chosen.
    button.SetStyle(!IsOpen(map) ? "rich-row-locked" : map.map_id == mapID ? "rich-row-next" : "rich-row");
    button.SetText(map.name);
    button.SetNote(series ? series->name : "");
  };
  questSelectScrollView->ReplaceDataList(maps.Copy(), draw).OnTap(*this, [this](const m_Quest_Map& map) {
    SetMap(map);
  });
  // While mapID matches none of his maps, the view gets no map and falls back to the partner's own
  // background.
  ShowPartner(partner, maps.Find(&m_Quest_Map::map_id, mapID));
}

void QuestFreeRenewalCanvasController::SetMap(const m_Quest_Map& map) {
  // The term is checked before anything else, so even a tap on a locked or already chosen book
  // leads out once it is over.
  if (remainTime->IsOutOfTimeSpan()) return CommonDialog::OutOfTerm(BackToTop());
  if (map.map_id == mapID || !IsOpen(map)) return;
  // The rows take their style from mapID, so all are drawn again: the old choice loses its mark as
  // the new one gains it.
  mapID = map.map_id;
  ShowBooks();
}

// Shows one of the two and hides the other. ShowPartner switches charaPlate too, so a later redraw
// can bring the plate back beside the list.
void QuestFreeRenewalCanvasController::SetLayerMode(bool isCharaSelect) {
  charaPlate->SetActive(isCharaSelect);
  questSelectScrollView->node->SetActive(!isCharaSelect);
}

void QuestFreeRenewalCanvasController::charaButtonLoad() {
  for (const CharaSelectData& partner : DataAccess::GetMainCharaSelectData()) {
    // Creates an empty entry if there is none. A std::map doesn't move its entries when others are
    // added, so the reference that the callback keeps stays valid until the entry is erased or the
    // map is gone.
    SpriteRef& button = charaButtonSpriteList[partner.main_member_id];
    // A second call skips the pictures that have come. One still on its way has an empty entry and
    // is asked for again.
    if (button) continue;
    const std::string own = "image/quest/main_member/" + std::to_string(static_cast<int>(partner.main_member_id));
    UtilFile::Instance().LoadCacheSpriteAndroidStart(*this, own + "/quest_char_button.png",
                                                     [&button](SpriteRef read) { button = std::move(read); });
  }
}

// ---------------------------------------------------------------- when it is over

void QuestFreeRenewalCanvasController::ShowUpdateDataModal() {
  CommonDialog::OkOnly("", MessageConfig::DATA_UPDATE_MESSAGE, BackToTop());
}

Action QuestFreeRenewalCanvasController::BackToTop() {
  // A dialog may outlive the page, so the action holds a Ref and tests it instead of keeping a
  // bare pointer. The dialogs are closed in either case.
  return [page = Ref(this)] {
    DialogManager::Instance()->DismissAll();
    if (page) page->StartPrevSceneBySelect(Top::QuestTopCanvasController::PAGE);
  };
}

}  // namespace Zeph::Quest
