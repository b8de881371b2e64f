#include <SDL.h>

#include <array>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "core/util_system.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/stack.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "scenario/novel_app.h"
#include "scenario/page/history_view_controller.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/page/novel_dialog_button.h"
#include "scenario/script/novel_script_loader.h"
#include "scenario/script/tag_kinds.h"
#include "scenario/stage/audio_controller.h"
#include "scenario/state/novel_save.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/row_picture.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

std::string Words(const NovelDialogButtonData& look) {
  const std::string points = look.points ? " " + look.points->category + std::to_string(look.points->points) : "";
  return std::array{"plain", "off", "yellow"}[static_cast<size_t>(look.color)] + points;
}

TEST(NovelDialogButtonData, FollowsSavedAndEarlierAnswers) {
  enum Reading { First, Replay, Developers };
  const struct {
    const char* saved;
    std::vector<std::vector<int>> earlier;
    Reading reading;
    bool isPartners;
    const char* looks;  // of the answers 1 to 3 to question 2
  } cases[] = {
      {"", {}, First, false, "plain plain plain"},
      {"1,2", {}, First, false, "off plain off"},
      {"1,0", {}, First, false, "plain plain plain"},
      {"1", {{3}, {1, 2}}, First, false, "yellow yellow plain"},
      {"1,2", {{3}, {1, 2}}, First, false, "off yellow off"},
      {"1,2", {{3}, {1}}, Replay, false, "plain off off"},
      {"", {{3}, {}}, Replay, false, "plain plain plain"},
      {"", {{3}}, Replay, false, "plain plain plain"},
      {"", {{}, {2}}, First, true, "plain yellow C3 plain"},
      {"", {{}, {2}}, Replay, true, "off plain C3 off"},
      {"1,2", {}, Developers, true, "plain plain plain"},
  };
  for (const auto& each : cases) {
    NovelShareDataArgs story;
    story.selection = each.earlier;
    story.isHistory = each.reading == Replay;
    story.isNovelList = each.reading == Developers;
    story.master_data = {
        {.novel_select_id = 12, .param_category_1 = "L", .param_1 = 5, .param_category_2 = "C", .param_2 = 3}};
    std::string looks;
    for (int answer = 1; answer <= 3; ++answer) {
      looks += (answer > 1 ? " " : "") + Words(LookOf({2, answer}, Answers(each.saved), story, each.isPartners));
    }
    EXPECT_EQ(looks, each.looks) << "saved " << each.saved << ", reading " << each.reading;
  }
}

// ---------------------------------------------------------------- on the page

/// Nothing comes after it.
struct End : Component, Performer {
  void Perform(const Delivery& tag) override {
    if (tag->Is("scene")) tag.Claim();
  }
};

/// A chapter of a main story, with questions ahead.
void BeMainStory(NovelApp& story) {
  story.questCategory = NovelApp::Q_CATEGORY_1_MAIN;
  story.novelShareDataArgs->stage_id = "100100001";
}

/// A story with its window and its menu, whose script the test writes.
class StoryChoices : public GameAtPage {
 protected:
  StoryChoices() { GameManager::Instance()->user->user_status = {{.s_name = "{詩:名}"}}; }

  void Read(const std::string& script, const std::function<void(NovelApp&)>& prepare = {}) {
    top = &app.scenes.Find("A")->Root().AddChild("Story").FillParent();
    top->Add<Layer>().Set("Overlay", 1);  // above the header of the page below
    page = &top->Add<NovelCanvasController>();
    for (const char* layout : {"novel/Window", "novel/Menu"}) app.templates.Instantiate(layout, top.Get());
    novel = &top->AddChild("App").Add<NovelApp>();
    novel->novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
    novel->novelShareDataArgs->stage_id = "7";
    if (prepare) prepare(*novel);
    novel->SetText("[messageframe_show time=0]" + script);
  }
  const Tag& Now() { return novel->GetReading()->CurrentTag(); }
  ScreenState State() { return novel->GetReading()->UIStore.GetState().screenState; }
  void ReadTo(const char* tag) {
    for (int i = 0; i < 900 && !Now().Is(tag); ++i) {
      novel->GetReading()->ReadOnFrom("p");
      Frames(1);
    }
    ASSERT_TRUE(Now().Is(tag)) << Now().tagLine;
    Run(0.5);  // the buttons have come, and the last tap is forgotten
  }

  void Touch(Vec2 place, double wait = 0.5) {
    app.input.PointerDown(0, place);
    app.input.PointerUp(0, place);
    Run(wait);
  }
  void Touch(const Node& node, double wait = 0.5) { Touch(node.WorldBounds().Middle(), wait); }
  void Tap(const std::string& name) {
    const Ref<Node> node = top->FindBelow(name);
    Touch(*node);
  }
  SimpleDialog* Dialog() { return dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current()); }
  void Say(const std::string& word, double wait = 0.5) {
    ASSERT_TRUE(Dialog());
    for (const auto& button : Dialog()->ButtonList) {
      if (button->node->IsActive() && button->label->Text() == word) return Touch(*button->node, wait);
    }
    FAIL() << word;
  }
  void Answer(const std::string& target) {
    Tap(target);
    Say("はい");
  }

  Ref<Node> top;
  Ref<NovelCanvasController> page;
  Ref<NovelApp> novel;
};

constexpr const char* twoQuestions =
    "[dialog_load target=*q1-a1 val=A][dialog_load target=*q1-a2 val=B][dialog_show]\n"
    "*q1-a1\n[message val=a][p][jump target=*on]\n*q1-a2\n[message val=b][p][jump target=*on]\n*on\n"
    "[dialog_load target=*q3-a1 val=C][dialog_load target=*q3-a2 val=D][dialog_show]\n"
    "*q3-a1\n[message val=c][p][scene]\n*q3-a2\n[message val=d][p][scene]";

TEST_F(StoryChoices, AnAnswerIsConfirmedAndStoredInItsPlace) {
  Read(twoQuestions);
  ReadTo("dialog_show");
  Tap("*q1-a2");
  Say("いいえ");
  EXPECT_TRUE(Now().Is("dialog_show"));
  EXPECT_TRUE(novel->answers.IsEmpty());
  Answer("*q1-a2");
  EXPECT_FALSE(Dialog());
  EXPECT_EQ(top->FindBelow("*q1-a1"), nullptr);
  ReadTo("p");
  EXPECT_EQ(novel->GetReading()->Store.GetState().History->back()->Text("val"), "b");
  novel->GetReading()->ReadOnFrom("p");
  ReadTo("dialog_show");
  Answer("*q3-a1");
  EXPECT_EQ(novel->answers.Text(), "2,0,1") << "question 2 was passed";
  NovelSave::Instance().nowReadNovelStageId = "7";
  EXPECT_EQ(NovelSave::Instance().GetSelection(), "2,0,1");
}

TEST_F(StoryChoices, AResumedReadingOffersItsOwnAnswerAndStoresTheNextOne) {
  Read(twoQuestions, [](NovelApp& story) { story.answers = Answers("2"); });
  ReadTo("dialog_show");
  Tap("*q1-a1");
  EXPECT_FALSE(Dialog());
  Answer("*q1-a2");
  ReadTo("dialog_show");
  Answer("*q3-a2");
  EXPECT_EQ(novel->answers.Text(), "2,0,2");
}

TEST_F(StoryChoices, AnAnswerThatIsGoneFromTheStoryLocksNobodyIn) {
  Read(twoQuestions, [](NovelApp& story) { story.answers = Answers("4"); });
  ReadTo("dialog_show");
  Answer("*q1-a1");
  EXPECT_EQ(novel->answers.Text(), "1");
}

TEST_F(StoryChoices, APartnersStoryTellsThePointsBeforeItGoesOn) {
  Read(twoQuestions, [](NovelApp& story) {
    story.questCategory = NovelApp::Q_CATEGORY_4_PARTNER;
    story.novelShareDataArgs->master_data = {{.novel_select_id = 11, .param_category_1 = "L", .param_1 = 8}};
  });
  ReadTo("dialog_show");
  Answer("*q1-a1");
  EXPECT_EQ(Ref(Dialog())->node->GetFirstBelow<NovelTrancePoint>()->txt->Text(), "+8");
  app.input.BackKey();
  Say("はい");
  EXPECT_TRUE(Now().Is("dialog_show"));
  EXPECT_TRUE(novel->answers.IsEmpty());
  Run(0.8);
  EXPECT_EQ(novel->answers.Text(), "1");
  EXPECT_FALSE(Dialog());
}

TEST_F(StoryChoices, ASeasonsCardTellsItsPointsLikeAnyOther) {
  Read(twoQuestions, [](NovelApp& story) {
    story.questCategory = NovelApp::Q_CATEGORY_4_PARTNER;
    story.novelShareDataArgs->master_data = {{.novel_select_id = 11, .param_category_1 = "L", .param_1 = 8}};
    story.novelShareDataArgs->selection = {{1}};
    User_Member summer;
    summer.member_id = 10103010;
    story.novelShareDataArgs->user_member = std::make_shared<User_Member>(summer);
  });
  ReadTo("dialog_show");
  EXPECT_EQ(top->FindBelow("*q1-a1")->GetFirstBelow<NovelTrancePoint>()->txt->Text(), "+8");
  Answer("*q1-a1");
  EXPECT_EQ(Ref(Dialog())->node->GetFirstBelow<NovelTrancePoint>()->txt->Text(), "+8");
}

/// Whether it was read or resumed: a question that has been answered looks the same.
TEST_F(StoryChoices, AQuestionBringsTheWindowBack) {
  const char* story =
      "[ip_set name=lighthouse][message val=問い][p][messageframe_hide time=0][dialog_load target=*q1-a1 val=A]"
      "[dialog_show]\n*q1-a1\n[message val=答え][p][scene]";
  for (const bool isResumed : {false, true}) {
    Read(story, [&](NovelApp& reader) {
      reader.novelShareDataArgs->isResume = isResumed;
      reader.answers = Answers(isResumed ? "1" : "");
    });
    if (!isResumed) {
      novel->GetReading()->UIStore.Dispatch(FullscreenAction{});
      ReadTo("dialog_show");
      Answer("*q1-a1");
    }
    ReadTo("p");
    EXPECT_EQ(top->FindBelow("messageFrame")->Parent()->Get<Group>()->Alpha(), 1) << isResumed;
    NovelSave::Instance().SaveData(7, static_cast<int>(novel->GetReading()->Store.GetState().History->size()),
                                   false);
    top->Destroy();
    Frames(1);
  }
}

TEST_F(StoryChoices, NothingIsSaidBehindAQuestionThatCloses) {
  Read(twoQuestions);
  ReadTo("dialog_show");
  Tap("*q1-a1");
  Say("はい", 0.1);
  for (; DialogManager::Instance()->IsShow(); Frames(1)) ASSERT_TRUE(Now().Is("dialog_show"));
  Frames(3);
  EXPECT_FALSE(Now().Is("dialog_show"));
}

TEST_F(StoryChoices, AnswersKeepTheirDistance) {
  const auto ask = [](int question, int options) {
    const std::string label = "*q" + std::to_string(question) + "-a";
    std::string tags;
    for (int i = 1; i <= options; ++i) tags += "[dialog_load target=" + label + std::to_string(i) + " val=A]";
    return tags + "[dialog_show]\n" + label + "1\n";
  };
  Read(ask(1, 2) + ask(2, 4) + ask(3, 2) + "[p]");
  std::vector<float> gaps;
  for (const std::string question : {"*q1", "*q2", "*q3"}) {
    ReadTo("dialog_show");
    gaps.push_back(top->FindBelow(question + "-a1")->WorldBounds().bottom -
                   top->FindBelow(question + "-a2")->WorldBounds().top);
    Answer(question + "-a1");
  }
  EXPECT_GT(gaps[0], gaps[1]);
  EXPECT_EQ(gaps[0], gaps[2]);
}

TEST_F(StoryChoices, ABranchingFollowsTheServer) {
  Read("[if target=*if1-t1,*if1-t2]\n*if1-t1\n[message val=a][p]\n*if1-t2\n[message val=b][p]",
       [](NovelApp& story) { story.novelShareDataArgs->jump_selection = {2}; });
  ReadTo("p");
  EXPECT_EQ(novel->GetReading()->Store.GetState().History->back()->Text("val"), "b");
}

// ---------------------------------------------------------------- the menu

TEST_F(StoryChoices, TheMenuFoldsOutAndSetsHowOneReads) {
  GameManager::Instance()->user->user_quest_main = {
      {.main_member_id = 1, .round = 1, .active_flg = 1, .active_quest_id = 1}};
  Read("[message val=a][p][message val=b][p]" + std::string(twoQuestions), BeMainStory);
  ReadTo("p");
  const auto isOut = [&] { return top->FindBelow("tools")->IsActive(); };
  const auto sheet = [&](const char* sign) { return top->FindBelow(sign)->Get<Button>()->image->GetSprite(); };
  const auto isLit = [&] { return sheet("autoPlayButton") != sheet("fullscreenButton"); };
  EXPECT_FALSE(isOut());
  page->backKey.Emit();
  Run(0.5);
  EXPECT_TRUE(isOut());
  EXPECT_FALSE(top->FindBelow("specialSkipButton")->IsActive()) << "only for who has finished a main story";

  EXPECT_FALSE(isLit());
  Tap("autoPlayButton");
  EXPECT_EQ(State(), ScreenState::Auto);
  EXPECT_TRUE(isLit());
  Tap("autoPlayButton");
  EXPECT_EQ(State(), ScreenState::Neutral);
  EXPECT_FALSE(isLit());

  Tap("fullscreenButton");
  EXPECT_EQ(State(), ScreenState::Fullscreen);
  EXPECT_EQ(top->FindBelow("Menu")->Get<Group>()->Alpha(), 0);
  Tap("showButton");
  EXPECT_EQ(State(), ScreenState::Neutral) << "what isn't seen can't be tapped";
  EXPECT_FALSE(isOut());

  Tap("showButton");
  Tap("skipButton");
  EXPECT_EQ(State(), ScreenState::Neutral);
  EXPECT_EQ(novel->countSkip, 1);
  ReadTo("dialog_show");
  Tap("skipButton");
  EXPECT_TRUE(Now().Is("dialog_show"));
  EXPECT_EQ(novel->countSkip, 1) << "nothing was skipped";
}

/// While the story runs by itself nobody touches the screen.
TEST_F(StoryChoices, AutoPlayKeepsTheScreenOnWhileItTurnsPages) {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
  UtilSystem::SetSleepTime(true);
  Read("[message val=a][p][message val=b][p]" + std::string(twoQuestions),
       [this](NovelApp&) { top->AddChild().Add<End>(); });
  const auto look = [&] {
    const Label& sign = *top->FindBelow("autoPlayButton")->Get<Button>()->label;
    const float before = sign.GetColor().a;
    Run(0.3);
    return std::string(SDL_IsScreenSaverEnabled() ? "may sleep" : "stays on") +
           (sign.GetColor().a == before ? ", still" : ", blinks");
  };
  EXPECT_EQ(look(), "may sleep, still");
  novel->GetReading()->UIStore.Dispatch(AutoAction{});
  EXPECT_EQ(look(), "stays on, blinks");
  DialogManager& dialogs = *DialogManager::Instance();
  dialogs.Show(dialogs.CreateBasicDialog("", "？", "OK", {}));
  Run(0.5);
  EXPECT_EQ(look(), "may sleep, still") << "the story waits, too";
  dialogs.Dismiss();
  Run(0.5);
  EXPECT_EQ(look(), "stays on, blinks");
  ReadTo("dialog_show");
  EXPECT_EQ(look(), "may sleep, still");
  Answer("*q1-a1");
  EXPECT_EQ(look(), "stays on, blinks");
  ReadTo("dialog_show");
  Answer("*q3-a1");
  ReadTo("scene");
  EXPECT_EQ(look(), "may sleep, still");
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

/// Also after a title card, which covers it.
TEST_F(StoryChoices, TheMenuComesWithTheWindow) {
  Read(
      "[messageframe_hide time=0][title_load name=it storage=toki chapter=1 story=1][title_show name=it]"
      "[title_hide name=it][messageframe_show][message val=a][p]",
      [this](NovelApp&) { app.templates.Instantiate("novel/Titles", top.Get()); });
  for (int i = 0; i < 900 && !Now().Is("title_hide"); ++i) Frames(1);
  for (int i = 0; i < 900 && !Now().Is("messageframe_show"); ++i) Frames(1);
  const Node& menu = *top->FindBelow("MenuButton");
  const Node& window = *top->FindBelow("messageFrame")->Parent();
  for (int i = 0; i < 20; ++i, Frames(1)) {
    const float seen = menu.IsActive() ? menu.Get<Group>()->Alpha() : 0;
    EXPECT_NEAR(seen, window.Get<Group>()->Alpha(), 0.01);
  }
  EXPECT_TRUE(menu.IsActive());
}

TEST_F(StoryChoices, ASpecialSkipIsForWhoHasFinishedTheStoryAndLeavesNoTraceWhenRefused) {
  GameManager::Instance()->user->user_quest_main = {
      {.main_member_id = 1, .round = 2, .active_flg = 1, .active_quest_id = 1, .clear_num = 1}};
  Read("[message val=a][p][skip_stop][message val=b][p]" + std::string(twoQuestions), BeMainStory);
  ReadTo("p");
  Tap("showButton");
  Tap("specialSkipButton");
  Say("いいえ");
  EXPECT_EQ(novel->countSkipSP, 0);
  Tap("specialSkipButton");
  Say("はい");
  EXPECT_TRUE(Now().Is("dialog_show"));
  EXPECT_EQ(novel->countSkipSP, 1);
  EXPECT_FALSE(novel->isSpecialSkip) << "it ends at the question";
  Tap("specialSkipButton");
  Say("はい");
  EXPECT_EQ(novel->countSkipSP, 1);
  EXPECT_FALSE(novel->isSpecialSkip);
}

// ---------------------------------------------------------------- the backlog

TEST_F(StoryChoices, TheBacklogHasARowForAllThatWasSaid) {
  const struct {
    const char* script;
    const char* rows;
  } cases[] = {
      {"[name_plate val=標 icon=標][message val=a][cm][name_plate val=標 icon=標][message val=b]",
       "標 says-partner 標:a/b/"},
      {"[name_plate val=？？？][message val=a][cm][name_plate val=？？？][message val=b]",
       "？？？ says-partner :a/？？？ says-partner :b/"},
      {"[name_plate val=標][message val=a][cm][message val=b][name_plate val=direction][message val=c]",
       "標 says-partner :a/~b/~c/"},
      {"[name_plate val=user][message val={便箋:びんせん}と{user}、{塩:しお}]",
       "{詩:名} says-user :便箋と{詩:名}、塩/"},
      {"[name_plate val=標・user][message val=a][name_plate val=標・刻 type=2][message val=b]",
       "標・{詩:名} says-other :a/標・刻 says-partner :b/"},
      {"[voice_play storage=v][name_plate val=標][message val=a][message val=b]", "標 says-partner :a(v)/b/"},
      {"[name_plate val=標][message val=a][dialog_load target=*q2-a1 val=A][dialog_load target=*q2-a2 val=B]"
       "[dialog_load target=*q2-a3 val=C][dialog_show][name_plate val=標][message val=b]",
       "標 says-partner :a/?　A\n→B\n　C/標 says-partner :b/"},
      {"[dialog_load target=*q2-a1 val=A]", ""},
  };
  for (const auto& each : cases) {
    std::vector<TagRef> history;
    for (const Tag& tag : NovelScriptLoader::Load(each.script)) {
      if (IsRecorded(tag.Name)) history.push_back(std::make_shared<const Tag>(tag));
    }
    std::string rows;
    for (const HistoryRow& row : RowsOf(history, Answers("0,2"), true)) {
      if (!row.speaker.empty()) rows += row.speaker + " " + row.color + " " + row.icon + ":";
      rows += (row.isQuestion ? "?" : row.isNarration ? "~" : "") + ToUtf8(row.words.plain);
      rows += (row.voice.empty() ? "" : "(" + row.voice + ")") + "/";
    }
    EXPECT_EQ(rows, each.rows) << each.script;
    for (const HistoryRow& row : RowsOf(history, {}, false)) EXPECT_EQ(row.voice, "");
  }
}

/// Cards have their own faces, others a picture. Where there is none, there is no empty ring either. Their names
/// have the colours of who they are.
TEST_F(StoryChoices, TheBacklogShowsWhoSpoke) {
  GameManager::Instance()->master->m_asset_novel_chara = {
      {.novel_chara_name = "標", .image_path = "10103000", .member_flg = 1},
      {.novel_chara_name = "郵便屋", .image_path = "novel/chara/postman"},
      {.novel_chara_name = "霧", .image_path = "novel/chara/fog"},
      {.novel_chara_name = "波", .image_path = "99999999", .member_flg = 1}};
  std::string script;
  for (const std::string name : {"標", "郵便屋", "霧", "波", "風"}) {
    script += "[name_plate val=" + name + " icon=" + name + "][message val=a]";
  }
  Read(script + "[name_plate val=声 type=3][message val=a][name_plate val=user][message val=a][p]");
  ReadTo("p");
  Tap("historyButton");
  const auto inkOf = [this](const Label& name) -> std::string {
    for (const char* ink : {" says-partner", " says-other", " says-user"}) {
      if (name.GetColor() == app.styles.ColorNamed(ink + 1)) return ink;
    }
    return "";
  };
  std::string faces;
  for (HistoryCell* cell : top->GetBelow<HistoryCell>()) {
    const auto& sprite = cell->icon->node->Get<Image>()->GetSprite();
    faces += cell->speaker->Text() + inkOf(*cell->speaker);
    faces += (cell->face->IsActive() ? " " + (sprite ? sprite->name : "empty") : "") + "\n";
    cell->Show({});
    EXPECT_FALSE(cell->face->IsActive()) << "it serves somebody else now";
  }
  EXPECT_EQ(faces,
            "標 says-partner asset_bundle/android/chara/10103000_chara/chara_s.png\n"
            "郵便屋 says-partner image/novel/chara/postman/chara_s.png\n"
            "霧 says-partner\n波 says-partner\n風 says-partner\n声 says-other\n{詩:名} says-user\n");
  TakeLog();
}

TEST_F(StoryChoices, TheBacklogKeepsHowLoudSomethingWasSaid) {
  Read("[message val=a size=24][message val=b][message val=c size=48][p]");
  ReadTo("p");
  Tap("historyButton");
  std::string sizes;
  for (const HistoryCell* cell : top->GetBelow<HistoryCell>()) {
    sizes += cell->words->Text() + std::to_string(static_cast<int>(cell->words->Style().size)) + " ";
  }
  EXPECT_EQ(sizes, "a14 b26 c27 ");
}

TEST_F(StoryChoices, TheBacklogSaysALineAgain) {
  Read("[message val=a voice=bgm_title_001][p]",
       [this](NovelApp&) { top->AddChild("Audio").Add<AudioController>(); });
  ReadTo("p");
  Tap("historyButton");
  AppMgrs::Audio()->StopVoice();
  Touch(*top->GetFirstBelow<HistoryCell>()->node->FindBelow("voice"));
  EXPECT_TRUE(AppMgrs::Audio()->sourceVoice->IsPlaying());
}

TEST_F(StoryChoices, TheBacklogShowsTheLatestAndClosesByATapAlone) {
  std::string script;
  for (int i = 0; i < 250; ++i) script += "[name_plate val=標][message val=行" + std::to_string(i) + "][cm]";
  Read(script + "[skip_stop][message val=最後][p]");
  novel->GetReading()->Skip(false, {});
  ReadTo("p");
  const Ref view = top->GetFirstBelow<HistoryViewController>(true);
  const auto isPageSeen = [this] {
    return std::ranges::any_of(Stack::Build(app.scenes, app.view.Bounds()), [](const StackEntry& entry) {
      return entry.graphic->node->name == "txtMessage" && entry.alpha > 0;
    });
  };
  EXPECT_TRUE(isPageSeen());
  Tap("historyButton");
  ASSERT_TRUE(view->IsOpen());
  EXPECT_FALSE(isPageSeen()) << "one sheet of paper at a time";
  EXPECT_EQ(view->history->EndDataIndex(), 250);
  EXPECT_LT(view->node->GetBelow<HistoryCell>(true).size(), 40u) << "rows are made when they can be seen";

  app.input.PointerDown(0, {0, 0});
  for (float y = 0; y <= 200; y += 20) {
    app.input.PointerMove(0, {0, -y});
    Frames(1);
  }
  app.input.PointerUp(0, {0, -200});
  Frames(2);
  EXPECT_TRUE(view->IsOpen());
  EXPECT_LT(view->history->EndDataIndex(), 250);
  Run(3);
  Touch({0, 0});
  EXPECT_FALSE(view->IsOpen());
  EXPECT_TRUE(isPageSeen());
  Tap("historyButton");
  EXPECT_TRUE(view->IsOpen());
  page->backKey.Emit();
  EXPECT_FALSE(view->IsOpen());
  EXPECT_FALSE(top->FindBelow("tools")->IsSelfActive()) << "one thing at a time";
}

}  // namespace
