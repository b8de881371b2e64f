#include <algorithm>

#include "core/config/sound.h"
#include "core/utility_date_time.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/sound/sound.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "home/home_canvas_controller.h"
#include "home/particle_alive_controller.h"
#include "localserver/local_database.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/partners/member_figure.h"
#include "ui/partners/partner_lines.h"

using namespace Zeph;

namespace {

class HomePage : public GameAtPage {
 protected:
  HomePage() { FinishTutorial(true); }
  static void FinishTutorial(bool isFinished) {
    GameManager::Instance()->user->user_status = {{.finish_flg = isFinished ? 1 : 0}};
  }
  void Come(Home::HomeCanvasController::Args args = {}) {
    Page(Loaded())->GoTo<Home::HomeCanvasController>(args);
    Run(2);
    ASSERT_EQ(Loaded(), "Home");
    EXPECT_FALSE(Page("Home")->IsFade());
  }
  Node& Part(const char* name) { return *Page("Home")->node->FindBelow(name); }
  void Tap(const char* button) { Part(button).Get<Button>()->clicked.Emit(); }
  void Leave() {
    Page("Home")->StartNextScene("A");
    Run(1);
  }
  void Touch(double seconds, const Action& meanwhile = {}) {
    const Vec2 him = Part("chara").WorldBounds().Middle();
    app.input.PointerDown(0, him);
    Run(seconds);
    if (meanwhile) meanwhile();
    app.input.PointerUp(0, him);
    Run(0.2);
  }
  /// What 標 says.
  static Home::Line Line(int category, int useType, const char* words, const char* pose) {
    return {{.message_id = category,
             .message_category = category,
             .member_id = 10103000,
             .use_type = useType,
             .serif = words,
             .pose_name = pose,
             .expression = "Base"}};
  }
  bool IsSomebody() { return Part("charTransform").Get<Model::MemberFigure>()->IsSomebody(); }
};

TEST_F(HomePage, ComesWhateverIsMissing) {
  GameManager& game = *GameManager::Instance();
  Come();
  EXPECT_TRUE(IsSomebody());

  const auto lines = game.master->m_asset_message_home;
  game.master->m_asset_message_home = {};
  Leave();
  Come();
  EXPECT_TRUE(IsSomebody()) << "he has nothing to say";
  EXPECT_FALSE(Part("message").IsActive());

  game.user->user_quest_main = {};
  Leave();
  Come();
  EXPECT_FALSE(IsSomebody());
  EXPECT_FALSE(Part("btnStory").Get<Button>()->IsInteractable());
}

TEST_F(HomePage, AnAnimationOfItLeadsToThePageOfThatName) {
  Page("A")->GoTo<Home::HomeCanvasController>();
  Await([this] { return Page("Home"); });
  ASSERT_FALSE(Page("Home")->IsStarted());
  auto& way = Page("Home")->node->Add<Animator>();
  for (const char* state : {"Wait", "Menu"}) {
    auto clip = std::make_shared<engine::Clip>();
    clip->name = state;
    way.states[state] = clip;
  }
  Run(2);
  way.Play("Wait");
  Run(1);
  EXPECT_EQ(Loaded(), "Home");
  way.Play("Menu");
  Run(1);
  EXPECT_EQ(Loaded(), "Menu");
}

/// Whatever keeps the story from him, the player stays, and may try again.
TEST_F(HomePage, AStoryThatCannotBeginThrowsNobodyOut) {
  MasterDataPack& master = *GameManager::Instance()->master;
  const auto quests = master.m_quest_main;
  Come();
  const auto hear = [&] {
    Tap("btnStory");
    Run(1);
    auto* told = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    if (!told) return std::string("nothing");
    const std::string words = told->Msg->Text();
    told->OnClick(0);
    Run(1);
    return words;
  };
  master.m_quest_main = {};
  EXPECT_TRUE(hear().starts_with("このストーリーは\nゲームのデータにありません"));
  master.m_quest_main = quests;
  LocalDatabase::Open()->ExecuteScript("ALTER TABLE history_novel RENAME TO lost");
  EXPECT_TRUE(hear().starts_with("セーブデータを読み書きできませんでした"));
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_EQ(Loaded(), "Home");
  LocalDatabase::Open()->ExecuteScript("ALTER TABLE lost RENAME TO history_novel");
  Tap("btnStory");
  Run(2);
  EXPECT_EQ(Loaded(), "Novel");
}

TEST_F(HomePage, DuringTheTutorialOnlyTheGuideLeadsOn) {
  FinishTutorial(false);
  Come();
  EXPECT_FALSE(IsSomebody());
  EXPECT_FALSE(Part("message").IsActive());
  EXPECT_TRUE(Part("btnStory").IsActive());
  Tap("btnStory");
  Run(1);
  EXPECT_EQ(Loaded(), "Home");
  EXPECT_FALSE(GameManager::Instance()->btnEnable);
  Leave();
  EXPECT_TRUE(GameManager::Instance()->btnEnable);
}

TEST_F(HomePage, TellsWhatAFirstEndingReleases) {
  const struct {
    Home::HomeCanvasController::Args args;
    const char* words;  // none: no dialog
  } cases[] = {
      {{.isFirstClearFlg = true, .mainMemberId = 1}, "以下の内容が解放されました"},
      {{.isFirstClearFlg = true}, "パートナーストーリーが\n解放されました"},
      {{.isFirstClearFlg = false, .mainMemberId = 1}, ""},
  };
  for (const auto& [args, words] : cases) {
    SCOPED_TRACE(words);
    Come(args);
    auto* dialog = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    ASSERT_EQ(dialog != nullptr, *words != 0);
    if (dialog) {
      EXPECT_TRUE(dialog->Msg->Text().starts_with(words));
      dialog->OnClick(0);
      Run(1);
    }
    Leave();
  }
}

TEST_F(HomePage, AllThatPartnersSayFitsTheirBalloon) {
  Come();
  Label& words = *Part("txtMessage").Get<Label>();
  for (const auto& line : GameManager::Instance()->master->m_asset_message_home) {
    words.SetText(WordsOf(line));
    EXPECT_EQ(words.LineCount(), 1 + std::ranges::count(line.serif, '/')) << line.serif;
    EXPECT_LE(words.PreferredSize().y, words.node->Size().y) << line.serif;
  }
}

/// Without anything to say the guide leads on at once; what he lets the player try is there.
TEST_F(HomePage, GuidesLeadOnFromHere) {
  using Guides = GameConfig::Navigation::Group;
  const struct {
    Guides group;
    const char* page;  // after a tap on what is bright
    bool isTutorial = false;
  } cases[] = {{Guides::BEGINNER_HOME, "Home"},
               {Guides::BEGINNER_HOME, "Home", true},
               {Guides::HOME, "Partner"},
               {Guides::HOME, "Partner", true},
               {Guides::STEP1, "Home"}};
  for (const auto& [group, page, isTutorial] : cases) {
    SCOPED_TRACE(static_cast<int>(group));
    FinishTutorial(!isTutorial);
    Come();
    dynamic_cast<Home::HomeCanvasController&>(*Page("Home")).TutorialNavigation(group);
    Run(1);
    const auto* step = DialogManager::Instance()->Current();
    ASSERT_EQ(step != nullptr, group != Guides::STEP1);
    if (step) step->node->FindBelow("button")->Get<Button>()->clicked.Emit();
    Run(2);
    EXPECT_EQ(Loaded(), page);
    Page(page)->StartNextScene("A");
    Run(1);
  }
}

TEST_F(HomePage, ABirthdayBringsWhatTheServerSays) {
  GameManager::Instance()->master->m_birthday_incentive = {
      {.birthday_incentive_id = 4,
       .item_category = static_cast<int>(ItemData::Category::StoryKey),
       .item_id = ItemData::BOOK_KEY,
       .amount = 1}};
  Come();
  auto& home = dynamic_cast<Home::HomeCanvasController&>(*Page("Home"));
  for (const char* answer : {"null", "{}", R"({"birthday_incentive_ids": 4})"}) {
    home.DrawModal(nlohmann::json::parse(answer), "birthday");
    EXPECT_FALSE(DialogManager::Instance()->Current()) << answer;
  }
  home.DrawModal({{"birthday_incentive_ids", {3, "4"}}}, "birthday");
  EXPECT_TRUE(DialogManager::Instance()->Current());
}

/// As one does with a phone.
TEST_F(HomePage, WhoLeavesTheGameOpenOvernightWakesUpInTheMorning) {
  const auto setTime = [](const char* time) { UtilityDateTime::serverDateDiff = *ReadDate(time) - DeviceNow(); };
  const auto isDay = [&] { return Part("noonBackParticle").IsActive() && !Part("nightBackParticle").IsActive(); };
  /// The kind of words that stand in his balloon.
  const auto heard = [&] {
    const std::string words = Part("txtMessage").Get<Label>()->Text();
    const auto line = GameManager::Instance()->master->m_asset_message_home.Find(
        [&](const Home::Line& each) { return WordsOf(each) == words; });
    return line && Part("message").IsActive() ? line->message_category : 0;
  };
  setTime("2026-12-25 04:00");
  Come();
  EXPECT_FALSE(isDay());
  EXPECT_EQ(heard(), 1003);
  const auto* room = Part("bgImage").Get<RawImage>();
  const auto night = room->GetTexture();
  setTime("2026-12-25 05:00");
  Run(1);
  EXPECT_TRUE(isDay());
  EXPECT_NE(room->GetTexture(), night);
  EXPECT_FALSE(Part("message").IsActive()) << "those were last night's words";

  const Vec2 him = Part("chara").WorldBounds().Middle();
  for (const int category : {1001, 2004}) {
    app.input.PointerDown(0, him);
    Frames(2);
    app.input.PointerUp(0, him);
    Run(1);
    EXPECT_EQ(heard(), category);
  }
  const struct {
    const char* time;
    int category;
  } visits[] = {{"2026-12-25 10:30", 2004}, {"2026-12-25 11:00", 1002}};
  for (const auto& [time, category] : visits) {
    setTime(time);
    Leave();
    Come();
    EXPECT_EQ(heard(), category) << time;
  }
  UtilityDateTime::serverDateDiff = {};
}

TEST_F(HomePage, ItsMusicBeginsAnewForWhoeverComes) {
  Come();
  Leave();
  std::vector<std::string> begun;
  app.sound.began.Subscribe(*GameManager::Instance(), [&](const std::string& cue) { begun.push_back(cue); });
  Come();
  EXPECT_EQ(std::ranges::count(begun, GameConfig::Sound::Bgm::COMMON_001), 1);
}

TEST_F(HomePage, HeComesInThePoseOfHisFirstLine) {
  MasterDataPack& master = *GameManager::Instance()->master;
  UtilityDateTime::serverDateDiff = *ReadDate("2026-12-25 08:00") - DeviceNow();
  auto letter = Line(2004, 1, "手紙。", "shirube");
  letter.expression = "smile";
  master.m_asset_message_home = {Line(1001, 1, "朝。", "shirube-winter"), letter};
  const auto he = [&] { return Part("charTransform").GetFirstBelow<LayeredFigure>(); };
  Come();
  const auto inWinter = he()->Parts();
  Touch(0.1);
  EXPECT_EQ(he()->Parts(), inWinter);
  EXPECT_EQ(he()->Face(), "smile") << "which goes with his words";
  Leave();
  Come();
  EXPECT_NE(he()->Parts()->body, inWinter->body);
  UtilityDateTime::serverDateDiff = {};
}

TEST_F(HomePage, SomeWordsComeOnlyAfterAnEnding) {
  GameManager& game = *GameManager::Instance();
  game.master->m_asset_message_home = {Line(2004, 4, "結び。", "shirube")};
  for (const int endings : {0, 1}) {
    game.user->user_quest_main = {{.main_member_id = 1, .round = 1, .active_flg = 1, .clear_num = endings}};
    Come();
    Touch(0.1);
    EXPECT_EQ(Part("message").IsActive(), endings > 0);
    Leave();
  }
}

TEST_F(HomePage, HeGivesWayToAFingerAndTheSparklesTakeTurns) {
  Come();
  std::string played;
  int number = 0;
  for (auto* sparkle : Page("Home")->node->GetBelow<ParticleAliveController>(true)) {
    sparkle->playCallback.Subscribe(*Page("Home"), [&played, name = std::to_string(++number)] { played += name; });
  }
  for (int i = 0; i < 5; ++i) {
    Touch(0.12, [&] { EXPECT_FLOAT_EQ(Part("imgCharScaler").Scale().x, 0.985f); });
    EXPECT_EQ(Part("imgCharScaler").Scale().x, 1);
  }
  EXPECT_EQ(played, "1231") << "at the fourth touch the first one was still flying";
}

TEST_F(HomePage, HeAnswersHoweverFarAFingerSlidUnlessItBringsHisStills) {
  GameManager::Instance()->user->user_still_story = {{.still_id = 101002}};
  Come();
  const Vec2 him = Part("chara").WorldBounds().Middle();
  const auto slide = [&](Vec2 way) {
    const std::string before = Part("txtMessage").Get<Label>()->Text();
    app.input.PointerDown(0, him);
    for (const float share : {0.25f, 0.5f, 0.75f, 1.f}) {
      Frames(1);
      app.input.PointerMove(0, him + way * share);
    }
    app.input.PointerUp(0, him + way);
    Run(1);
    return Part("txtMessage").Get<Label>()->Text() != before;
  };
  for (const float way : {0.f, 12.f, 300.f}) EXPECT_TRUE(slide({0, way})) << way;
  const std::string said = Part("txtMessage").Get<Label>()->Text();
  app.input.PointerDown(0, him);
  Frames(2);
  app.input.LosePlayer();
  Run(1);
  EXPECT_EQ(Part("txtMessage").Get<Label>()->Text(), said) << "nobody let go";
  EXPECT_FALSE(slide({100, 0}));
  EXPECT_TRUE(Part("objStillPage").IsActive());
}

/// He is there or a still is, however fast one changes one's mind.
TEST_F(HomePage, AStillThatComesLateDoesNotCoverHim) {
  GameManager::Instance()->user->user_still_story = {{.still_id = 101002}, {.still_id = 102001}};
  GameManager::Instance()->user->user_still_member = {};
  Come();
  const auto isSeen = [&] {
    std::string seen;
    if (Part("imgChar").Get<Group>()->Alpha() == 1) seen += "he";
    for (const Image* still : Part("stills").GetBelow<Image>(true)) {
      if (still->node->name == "still" && still->GetColor().a == 1)
        seen += still->GetSprite() ? "still" : "nothing";
    }
    return seen;
  };
  EXPECT_EQ(isSeen(), "he");
  Tap("btnStill");
  Await([&] { return isSeen() == "still"; });
  Tap("btnNextStill");
  Tap("btnHome");  // while the next one is read
  Frames(1);
  EXPECT_EQ(isSeen(), "he");
  Run(1);
  EXPECT_EQ(isSeen(), "he");
  Tap("btnStill");
  Await([&] { return isSeen() == "still"; });
  EXPECT_EQ(Part("txtCount").Get<Label>()->Text(), "2/2");
}

TEST_F(HomePage, ASingleStillPromisesNoOther) {
  UserDataPack& user = *GameManager::Instance()->user;
  user.user_still_member = {};
  user.user_still_story = {{.still_id = 101002}};
  const auto isSaid = [&](const char* word) {
    Come();
    const auto words = Part("btnNextStill").GetBelow<Label>(true);
    Page("Home")->StartNextScene("A");
    return std::ranges::any_of(words, [&](const Label* label) { return label->Text() == word; });
  };
  EXPECT_TRUE(isSaid("もう一度"));
  Run(1);
  user.user_still_story = {{.still_id = 101002}, {.still_id = 102001}};
  EXPECT_TRUE(isSaid("つぎの一枚"));
}

}  // namespace
