#include "core/settings/util_player_prefs.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "devtools/look_play.h"
#include "devtools/novel_debug_info.h"
#include "devtools/novel_list_canvas_controller.h"
#include "devtools/novel_list_data.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/particles.h"
#include "game/app_connect.h"
#include "game/app_mgrs.h"
#include "localserver/local_database.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/state/novel_save.h"
#include "tests/startup/start_fixture.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

// ---------------------------------------------------------------- what it lists

class ListedStories : public GameAtPage {
 protected:
  ListedStories() {
    MasterDataPack& master = *GameManager::Instance()->master;
    master.m_quest = {{1, 1, "張り込み"}, {2, 1, "結び"},  {3, 1, "行方不明"}, {4, 4, "夜勤"},
                      {5, 4, "十二秒"},   {6, 10, "求む"}, {7, 99, "小包"},    {8, 5, "交流"}};
    master.m_quest_stage = {{.stage_id = 11, .quest_id = 1, .novel_id = 101002},
                            {.stage_id = 12, .quest_id = 2, .stage_category = 11, .novel_id = 109302},
                            {.stage_id = 13, .quest_id = 3, .novel_id = 101003},
                            {.stage_id = 14, .quest_id = 4, .novel_id = 400101001},
                            {.stage_id = 15, .quest_id = 5, .novel_id = 400102001},
                            {.stage_id = 16, .quest_id = 6, .novel_id = 910000100},
                            {.stage_id = 17, .quest_id = 7, .novel_id = 990000100},
                            {.stage_id = 18, .quest_id = 8, .novel_id = 500},
                            {.stage_id = 19, .quest_id = 1, .novel_id = 101002},
                            {.stage_id = 20, .quest_id = 99, .novel_id = 600},
                            {.stage_id = 21, .quest_id = 1}};
    master.m_quest_main = {{.quest_id = 1, .main_member_id = 1, .chapter_id = 1},
                           {.quest_id = 2, .main_member_id = 1, .chapter_id = 9}};
    master.m_asset_novel_title = {{11, 1, "受取人不在"}};
    master.m_main_member = {{.main_member_id = 1, .name = "標"}};
    master.m_quest_member = {{.quest_id = 4, .member_id = 10, .novel_type = 1},
                             {.quest_id = 5, .member_id = 11, .novel_type = 2}};
    master.m_member = {
        {.member_id = 10, .name = "標", .ip_id = 1, .chara_id = 1, .sub_attribute = "N", .rarity = 5},
        {.member_id = 11, .name = "標", .ip_id = 1, .chara_id = 1, .sub_attribute = "A", .rarity = 5}};
    GameManager::Instance()->user->user_member = {{.user_member_id = 7, .member_id = 10, .exp = 5, .quest_id = 0},
                                                  {.user_member_id = 8, .member_id = 10, .exp = 5, .quest_id = 4},
                                                  {.user_member_id = 6, .member_id = 10, .exp = 1, .quest_id = 5},
                                                  {.user_member_id = 5, .member_id = 10, .exp = 9, .quest_id = 3},
                                                  {.user_member_id = 9, .member_id = 10, .exp = 1, .quest_id = 5}};
  }
};

TEST_F(ListedStories, AreCalledByKindChapterAndEpisode) {
  const std::string small = "<size=25><color=#DDD778FF>", end = "\n</color></size>";
  const std::string titles[] = {
      small + "N:101002 / S:11 / Q:1" + end + "M.標編 1章 2話 張り込み",
      small + "N:109302 / S:12 / Q:2" + end + "M.標編 最終章 2話 BAD 受取人不在",
      small + "N:101003" + end + "未 行方不明",  // no table says whose it is
      small + "N:400101001 / S:14 / Q:4" + end + "P.標 素 1話8 夜勤",
      small + "N:400102001 / S:15 / Q:5" + end + "P.標 純 4話 十二秒",
      small + "N:910000100 / S:16 / Q:6" + end + "求む1話",
      small + "N:990000100 / S:17 / Q:7" + end + "序章 1話 小包",
      small + "N:101002 / S:11 / Q:1" + end + "M.標編 1章 2話 張り込み",
  };
  const auto rows = MakeRows(FindNovelIds({}));
  ASSERT_EQ(rows.size(), std::size(titles));
  for (size_t i = 0; i < rows.size(); ++i) EXPECT_EQ(rows[i].title, titles[i]);
  ASSERT_TRUE(rows[3].user_member) << "it's played with the card that the title names";
  EXPECT_EQ(rows[3].user_member->user_member_id, 8u);
}

TEST_F(ListedStories, AreNarrowedByKindTitleAndPartner) {
  const struct {
    NovelListFilter filter;
    std::vector<int> ids;
  } cases[] = {
      {{1}, {101002, 109302, 101003, 101002}},
      {{1, 1}, {101002, 109302, 101002}},
      {{4}, {400101001, 400102001}},
      {{4, 1, 1}, {400101001, 400102001}},
      {{4, 1, 2}, {}},
      {{10, 1}, {910000100}},  // no shelf names any
      {{9}, {}},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(FindNovelIds(each.filter), each.ids)
        << each.filter.activeCategoryID << " " << each.filter.activeCategorySubID;
  }
}

// ---------------------------------------------------------------- how it plays them

constexpr int chapter = 100101002;
/// Stages of the game itself.
constexpr const char* parting = "M.標編 2章 1話";

/// A player has left a story in the middle, and somebody opens the list.
class StoryLaunch : public StartFixture {
 protected:
  StoryLaunch() {
    LocalDatabase::Place(app.package, "played", home.path / "data");
    Open("A");
    AppConnect::UserInit({}, {});
    NovelSave::Instance().SaveData(chapter, 12, false);
  }

  void OpenList(const char* mode) {
    UtilPlayerPrefs::SetString("NovelState", mode);
    Page(Loaded())->StartNextScene("NovelList");
    Run(2);
    ASSERT_EQ(Loaded(), "NovelList");
    EXPECT_TRUE(app.runsInBackground);
  }
  void TapStory(const std::string& title) {
    auto& list = dynamic_cast<NovelListCanvasController&>(*Page("NovelList"));
    for (int i = 0; i <= NovelListCanvasController::indexMax; ++i, list.ChangeIndex(1)) {
      for (const auto* row : list.node->GetBelow<ListRow>()) {
        auto& button = row->Part<Button>();
        if (button.label->Text().find(title) != std::string::npos) return Tap(button);
      }
    }
    FAIL() << title << " isn't listed";
  }
  void Tap(Button& button) {
    button.OnPointerClick({});
    Run(1);
  }
  NovelCanvasController* Story() { return dynamic_cast<NovelCanvasController*>(Page("Novel")); }
  void ReadPages(int count) {
    for (int pages = 0; pages < count; Frames(1)) pages += Story()->app->GetReading()->ReadOnFrom("p");
  }
  /// What the next start would go on with.
  static std::string Bookmark() {
    NovelSave& bookmark = NovelSave::Instance();
    return bookmark.LoadResumeData()
               ? std::to_string(bookmark.GetStageId()) + " " + std::to_string(bookmark.GetHistoryCount())
               : "none";
  }
};

TEST_F(StoryLaunch, TakesTheChosenWayInEachModeAndLeavesTheBookmark) {
  for (const std::string mode : {"isNovelList", "isHistory", "isQuest"}) {
    SCOPED_TRACE(mode);
    OpenList(mode.c_str());
    TapStory(parting);
    ASSERT_TRUE(Dialog());
    Answer(2);
    Await([this] { return Story() && Story()->app->GetReading(); });
    const NovelShareDataArgs& story = *Story()->app->novelShareDataArgs;
    EXPECT_EQ(story.stage_id, "100102001");
    EXPECT_EQ(story.jump_selection, std::vector{2});
    EXPECT_EQ(story.isNovelList, mode == "isNovelList");
    EXPECT_EQ(story.isHistory, mode == "isHistory");
    auto& overlay = *Story()->node->GetFirstBelow<NovelDebugInfo>(true);
    overlay.OnButtonClick();
    Run(1);
    EXPECT_TRUE(overlay.debugText->Text().starts_with("UserID:\n")) << "nobody gives players a number here";
    EXPECT_NE(overlay.debugText->Text().find("\n" + mode + " / isServer\n"), std::string::npos);
    overlay.OnButtonClick();
    ReadPages(4);
    EXPECT_EQ(Bookmark(), std::to_string(chapter) + " 12");
    Story()->StartPrevScene();
    Run(2);
  }
}

/// His own stories change his card: without it nothing is recorded, and what he has told is only told again.
TEST_F(StoryLaunch, APartnersStoryIsReadWithHisCard) {
  const auto launch = [this](const char* title) {
    OpenList("isQuest");
    TapStory(title);
    Await([this] { return Story() != nullptr; });
    const NovelShareDataArgs& story = *Story()->app->novelShareDataArgs;
    const std::string mode = story.isNovelList ? "look" : story.isHistory ? "replay" : "reading";
    return mode + (story.user_member ? " with him" : "");
  };
  EXPECT_EQ(launch("P.標 素 2話"), "replay with him") << "he has awakened since";
  EXPECT_EQ(launch("P.刻 素 2話"), "reading with him");
  GameManager::Instance()->user->user_member = {};
  EXPECT_EQ(launch("P.刻 素 2話"), "look");
}

TEST_F(StoryLaunch, WhoBecomesANewPlayerHasNoBookmark) {
  ASSERT_NE(Bookmark(), "none");
  Page(Loaded())->StartNextScene("PageSamples");
  Run(2);
  for (Button* row : Page("PageSamples")->node->GetBelow<Button>()) {
    if (row->label && row->label->Text() == "はじめての夜：名前") Tap(*row);
  }
  Run(1);
  Answer(2);
  Run(1);
  EXPECT_EQ(Bookmark(), "none");
}

TEST_F(StoryLaunch, ARefusalIsToldAndTheListGoesOn) {
  OpenList("isHistory");
  MasterDataPack& master = *GameManager::Instance()->master;
  const auto quests = master.m_quest_main;
  master.m_quest_main = {};
  TapStory(parting);
  ASSERT_TRUE(Dialog());
  EXPECT_FALSE(TakeLog().empty());
  Answer(1);
  EXPECT_EQ(Loaded(), "NovelList");
  master.m_quest_main = quests;
  TapStory("M.標編 1章 1話");
  Await([this] { return Story() != nullptr; });
}

TEST_F(StoryLaunch, ALightFollowsThePointerUntilSpaceHoldsIt) {
  OpenList("isNovelList");
  TapStory("M.標編 1章 1話");
  Await([this] { return Story() && Story()->app->GetReading(); });
  auto& overlay = *Story()->node->GetFirstBelow<NovelDebugInfo>(true);
  overlay.OnLookPlay();
  const Ref<Node> light = *Story()->node->GetFirstBelow<LookPlay>()->node;
  const auto comesTo = [&](Vec2 place) {
    app.input.PointerMove(0, place);
    Frames(60);
    const Vec3 now = light->WorldPosition();
    return std::hypot(now.x - place.x, now.y - place.y) < 1;
  };
  EXPECT_TRUE(comesTo({100, 200}));
  app.input.SpaceKey();
  EXPECT_FALSE(comesTo({-100, 0}));
  app.input.SpaceKey();
  EXPECT_TRUE(comesTo({-100, 0}));

  const auto presses = [&](int count) {
    for (int i = 0; i < count; ++i) overlay.OnLookPlay();
    Run(2);
    return light->GetFirstBelow<ParticleSystem>()->IsPlaying();
  };
  EXPECT_TRUE(presses(2)) << "out and on, while the last sparks still fly";
  EXPECT_FALSE(presses(1));
}

TEST_F(StoryLaunch, PaceAndSoundAreAsBeforeWhenTheStoryIsLeft) {
  OpenList("isNovelList");
  TapStory("M.標編 1章 1話");
  Await([this] { return Story() && Story()->app->GetReading(); });
  auto& overlay = *Story()->node->GetFirstBelow<NovelDebugInfo>(true);
  AppAudioManager& audio = *AppMgrs::Audio();
  std::string paces;
  for (int i = 0; i < 3; ++i) {
    overlay.OnButtonTime();
    paces += overlay.btnTime->label->Text().substr(9, 3) + std::to_string(app.pace).substr(0, 4) + " ";
  }
  EXPECT_EQ(paces, "低0.10 高10.0 中1.00 ");
  overlay.OnFastButton();
  EXPECT_EQ(app.pace, 10);
  overlay.OnButtonTime();
  EXPECT_EQ(app.pace, 1);
  EXPECT_FALSE(overlay.isFast);

  overlay.SetVolume(NovelDebugInfo::SE);
  overlay.OnFastButton();
  audio.sourceLoopSe->SetVolume(0.3f);
  EXPECT_TRUE(audio.sourceLoopSe->source.IsMuted());
  EXPECT_FALSE(audio.sourceBgm->source.IsMuted());
  Story()->StartPrevScene();
  Run(2);
  EXPECT_EQ(Loaded(), "NovelList");
  EXPECT_EQ(app.pace, 1);
  EXPECT_FALSE(audio.sourceLoopSe->source.IsMuted());
  EXPECT_EQ(audio.sourceLoopSe->Volume(), 0.3f);
}

}  // namespace
