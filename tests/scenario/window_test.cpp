/*
 * Plays short scripts of story tags in a real story window and checks what a reader would see and
 * hear. Read builds a new window, audio and novel app under page A, and has to come before the
 * other helpers, which use what it sets up. ReadToPage steps frames until the story stands at a
 * "p" tag, and Turn taps and reads on to the next one. Seen turns the visible words into one
 * string that the tests compare. Player settings and the audio manager live outside the window, so
 * they last through several Reads in one test.
 */
#include <algorithm>
#include <cmath>
#include <set>

#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/user_data_pack.h"
#include "engine/pictures/sprite.h"
#include "engine/pictures/texture.h"
#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "engine/sound/sound.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/window/offscreen.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "scenario/novel_app.h"
#include "scenario/stage/audio_controller.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// What is said in a story, with its own tags alone.
class StoryWindow : public GameAtPage {
 protected:
  // This is the name that {user} and a plate with val=user are replaced by.
  StoryWindow() { GameManager::Instance()->user->user_status = {{.s_name = "詩名"}}; }

  /// From the beginning, in a new window.
  void Read(const std::string& script) {
    // A test may read several scripts, and the window before must not remain beside the new one.
    if (top) top->Destroy();
    top = &app.scenes.Find("A")->Root().AddChild("Story");
    top->SetSize(app.view.Size());
    window = app.templates.Instantiate("novel/Window", top.Get());
    top->AddChild("Audio").Add<AudioController>();
    novel = &top->AddChild("App").Add<NovelApp>();
    novel->novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
    // The script comes last, when window, audio and arguments are in place.
    novel->SetText(script);
  }
  /// Plays on to the next page's end, unseen.
  void ReadToPage() {
    // Returns at once if the story already stands at a page's end. The limit of 900 frames, thirty
    // seconds, turns a story that is stuck into a failure that names its tag.
    for (int i = 0; i < 900 && !Now().Is("p"); ++i) Frames(1);
    ASSERT_TRUE(Now().Is("p")) << Now().tagLine;
  }
  const Tag& Now() { return novel->GetReading()->CurrentTag(); }
  ScreenState State() { return novel->GetReading()->UIStore.GetState().screenState; }

  /// Between two frames, as fingers do.
  void Tap(Vec2 place = {0, 200}) {
    app.input.PointerDown(0, place);
    app.input.PointerUp(0, place);
  }
  void Turn() {
    Tap();
    // The story needs these frames to leave the old "p". Otherwise ReadToPage would find that one
    // and stop there.
    Frames(2);
    ReadToPage();
  }

  /// What can be read on the screen.
  std::string Seen() { return Seen(*window); }
  // Goes through the tree depth first, and each label with text adds one part that ends in "|". A
  // node that is switched off, or a group that is less than 99 percent opaque, hides all that is
  // below it. A label still being written gives the number of its signs instead of its text: "5|"
  // means that five have appeared.
  static std::string Seen(const Node& node) {
    const auto* group = node.Get<Group>();
    if (!node.IsSelfActive() || (group && group->Alpha() < 0.99f)) return "";
    std::string seen;
    if (const auto* label = node.Get<Label>(); label && !label->Text().empty()) {
      seen = label->ShownCount() == label->SignCount() ? label->Text() : std::to_string(label->ShownCount());
      seen += "|";
    }
    for (const auto& child : node.Children()) seen += Seen(*child);
    return seen;
  }
  std::string Plate() {
    const Node* plate = window->FindBelow("namePlate");
    return plate->IsSelfActive() ? plate->Get<Image>()->GetSprite()->name : "";
  }
  bool IsCursorSeen() { return window->FindBelow("cursor")->IsActive(); }

  Ref<Node> top, window;
  Ref<NovelApp> novel;
};

TEST_F(StoryWindow, WritesAMessageAndWaitsForTheReader) {
  // Of {便箋:びんせん} only the part before the colon is in the label's text, ¥n becomes a line break
  // and {user} the player's name.
  Read(
      "[messageframe_show time=0][name_plate val=user][message val=「{便箋:びんせん}を、¥n{user}に」][p]"
      "[cm][message val=次][p]");
  for (int i = 0; i < 30 && !Now().Is("message"); ++i) Frames(1);
  EXPECT_EQ(Seen(), "詩名|1|") << "the first letter is there at once";
  EXPECT_FALSE(IsCursorSeen());
  // Four more letters in 0.2 seconds at twenty a second, with the one already there, make five.
  Run(0.2);
  EXPECT_EQ(Seen(), "詩名|5|") << "twenty a second";
  // While the text still appears, a tap completes it and turns no page. The second tap below does
  // that.
  Tap();
  Frames(1);
  EXPECT_EQ(Seen(), "詩名|「便箋を、\n詩名に」|");
  EXPECT_TRUE(Now().Is("p"));
  EXPECT_TRUE(IsCursorSeen());
  // Without automatic reading, time alone turns no page.
  Run(2);
  EXPECT_TRUE(Now().Is("p"));
  Tap();
  Frames(1);
  EXPECT_FALSE(IsCursorSeen()) << "a tap is answered in the next frame";
  double wait = 0;
  // Counts thirty frames to the second and gives up after one second, so a message that never
  // comes fails below instead of hanging.
  for (; wait < 1 && Seen() != "次|"; wait += 1. / 30) Frames(1);
  EXPECT_LT(wait, 0.25);
}

TEST_F(StoryWindow, ShowsMessagesAsThePlayerAndTheScriptWant) {
  PlayerSetting::Instance().novelTextPlaySpeed = 2;
  // Without a "p" between them, the later message takes the place of the earlier one. The size
  // belongs to its own message: 48 here, and 35 again for the next.
  Read(
      "[messageframe_show time=0][message val=前][message val=大 size=48][p]"
      "[message val=][message val=後][p][er][p]");
  ReadToPage();
  const auto& label = *window->FindBelow("txtMessage")->Get<Label>();
  EXPECT_EQ(Seen(), "大|") << "instead of the one before";
  EXPECT_EQ(label.Style().size, 48);
  Turn();
  EXPECT_EQ(Seen(), "後|") << "an empty message holds nobody";
  EXPECT_EQ(label.Style().size, 35);
  Turn();
  EXPECT_EQ(Seen(), "");
}

TEST_F(StoryWindow, NamesWhoSpeaks) {
  // The word user decides for itself: alone or at the start it gives the player's plate, even with
  // type=3. For other names the type chooses the plate, and 9, which is none of 0 to 3, gives
  // plate_other although 標 alone would be a partner. With val=direction there is no plate at all.
  const struct {
    const char *plate, *name, *look;
  } cases[] = {
      {"val=標", "標", "plate_partner"},
      {"val=user", "詩名", "plate_user"},
      {"val=user type=3", "詩名", "plate_user"},
      {"val=userの声", "詩名の声", "plate_user"},
      {"val=標・user", "標・詩名", "plate_other"},
      {"val=わたし type=1", "わたし", "plate_user"},
      {"val=郵便屋 type=3", "郵便屋", "plate_other"},
      {"val=標・刻 type=2", "標・刻", "plate_partner"},
      {"val=貼り紙 type=0", "貼り紙", "plate_direction"},
      {"val=標 type=9", "標", "plate_other"},
      {"val=direction", "", ""},
  };
  std::string script = "[messageframe_show time=0]";
  // All cases run in one story, and [cm] clears name and text so that no plate reaches the next
  // case.
  for (const auto& each : cases) script += std::string("[name_plate ") + each.plate + "][message val=…][p][cm]";
  // The last tap of the loop needs one more page to stop at.
  Read(script + "[p]");
  for (const auto& each : cases) {
    ReadToPage();
    EXPECT_EQ(Seen(), each.name + std::string(*each.name ? "|…|" : "…|")) << each.plate;
    EXPECT_EQ(Plate(), each.look) << each.plate;
    Tap();
    Frames(2);
  }
}

TEST_F(StoryWindow, KeepsThePlateOfWhoSpeaksOn) {
  Read(
      "[messageframe_show time=0][name_plate val=標][message val=一][p][cm][wait time=100][name_plate val=標]"
      "[message val=二][p][cm][message val=三][p]");
  ReadToPage();
  Tap();
  std::set<std::string> plates;
  // Looks at each of the frames, because a plate that vanishes for one frame between the pages
  // would be missed at the end. It would add an empty string or the bare message to the set.
  for (int i = 0; i < 20; ++i) {
    Frames(1);
    plates.insert(Seen().substr(0, Seen().find('|')));
  }
  EXPECT_EQ(plates, std::set<std::string>{"標"});
  EXPECT_EQ(Seen(), "標|二|");
  Turn();
  EXPECT_EQ(Seen(), "三|") << "what nobody says has no name";
}

TEST_F(StoryWindow, SaysALineAgain) {
  Read(
      "[messageframe_show time=0][voice_play storage=bgm_title_001][name_plate val=標][message val=一][p][cm]"
      "[voice_play storage=bgm_title_001][name_plate val=user][message val=二][p]");
  ReadToPage();
  const Node& button = *window->FindBelow("voiceButton");
  const auto& voice = *AppMgrs::Audio()->sourceVoice;
  EXPECT_TRUE(button.IsActive());
  // Silenced by hand, so that the sound heard after the tap can only come from the button.
  AppMgrs::Audio()->StopVoice();
  Frames(2);
  EXPECT_FALSE(voice.IsPlaying());
  // The middle of the button in world coordinates, since an ordinary tap elsewhere turns the page.
  const Box place = button.WorldBounds();
  Tap({place.left + place.Size().x / 2, place.bottom + place.Size().y / 2});
  Frames(2);
  EXPECT_TRUE(voice.IsPlaying());
  EXPECT_TRUE(Now().Is("p")) << "no page is turned by that";
  Tap();
  Frames(1);
  EXPECT_FALSE(voice.IsPlaying()) << "it ends when the reader goes on";
  Frames(2);
  ReadToPage();
  EXPECT_EQ(Seen(), "詩名|二|");
  EXPECT_FALSE(button.IsActive()) << "the player has no voice";
}

TEST_F(StoryWindow, TurnsThePagesByItself) {
  PlayerSetting::Instance().novelAutoTextPlaySpeed = 2;
  Read("[messageframe_show time=0][message val=一][p][message val=二][p][message val=三][p][message val=四][p]");
  ReadToPage();
  novel->GetReading()->UIStore.Dispatch(AutoAction{});
  Run(0.3);
  EXPECT_EQ(Seen(), "二|") << "the open page is turned at once";
  EXPECT_FALSE(IsCursorSeen());
  // The voice has to begin while 二 is still open, before its own time to turn has come.
  Run(0.2);
  AppMgrs::Audio()->PlayVoice("bgm_title_001");
  Run(3);
  EXPECT_EQ(Seen(), "二|") << "while somebody speaks";
  AppMgrs::Audio()->StopVoice();
  Run(0.3);
  EXPECT_EQ(Seen(), "三|");
  // During automatic reading a tap is spent on ending it. The page stays, and turning it takes
  // another tap.
  Tap();
  Frames(1);
  EXPECT_EQ(State(), ScreenState::Neutral);
  Run(3);
  EXPECT_EQ(Seen(), "三|") << "that tap only ended it";
  EXPECT_TRUE(IsCursorSeen());
  Turn();
  EXPECT_EQ(Seen(), "四|");
}

/// Whatever the dialog interrupts: nobody can read behind it.
TEST_F(StoryWindow, TheStoryWaitsForADialogToClose) {
  PlayerSetting::Instance().novelAutoTextPlaySpeed = 2;
  const struct {
    const char *what, *story;
    double before;      // seconds until it opens
    const char* place;  // where the story waits
    double pause;       // that the reader has with the page afterwards
  } cases[] = {
      {"text that still appears", "[message val=いろはにほへと]", 0.2, "p", 0.4},
      {"a page that is about to turn", "[message val=い]", 0.5, "p", 0.4},
      {"a voice", "[message val=い voice=bgm_title_001]", 1, "p", 0.4},
      {"a full page", "[novel_mode_on time=0][message val=い]", 0.9, "p", 0.9},
      {"a moment without words", "[wait time=400]", 0.2, "wait", 0},
  };
  DialogManager& dialogs = *DialogManager::Instance();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    // The first "p" is where automatic reading is switched on. The long wait at the end marks that
    // the story has arrived and keeps it there.
    Read("[messageframe_show time=0][p]" + std::string(each.story) + "[p][wait time=99999 last=1]");
    ReadToPage();
    novel->GetReading()->UIStore.Dispatch(AutoAction{});
    Run(each.before);
    dialogs.Show(dialogs.CreateBasicDialog("", "？", "OK", {}));
    Run(2);
    // The voice ends behind the open dialog, and even then, twenty seconds later, the story must
    // not have moved.
    AppMgrs::Audio()->StopVoice();
    Run(20);
    EXPECT_TRUE(Now().Is(each.place)) << Now().tagLine;
    EXPECT_FALSE(Now().Has("last"));
    dialogs.Dismiss();
    // The pause is counted from the moment the dialog has closed, not from the call that dismisses
    // it.
    for (int i = 0; i < 60 && dialogs.IsShow(); ++i) Frames(1);
    if (each.pause > 0) {
      // The page must still be open after this pause and be turned within the two seconds after
      // it, so the reader gets his time anew once the dialog is gone.
      Run(each.pause);
      EXPECT_TRUE(Now().Is("p")) << Now().tagLine;
    }
    Run(2);
    EXPECT_TRUE(Now().Has("last")) << "it goes on by itself";
  }
}

TEST_F(StoryWindow, NobodySpeaksOnInASkip) {
  Read("[message val=一 voice=bgm_title_001][p][skip_stop][p]");
  ReadToPage();
  EXPECT_TRUE(AppMgrs::Audio()->sourceVoice->IsPlaying());
  novel->GetReading()->Skip(false, {});
  // No frame passes in between, so Skip itself has to silence the voice.
  EXPECT_FALSE(AppMgrs::Audio()->sourceVoice->IsPlaying());
}

TEST_F(StoryWindow, TheRainFadesAway) {
  // The rain's sound comes from this sheet, so it is loaded before the script plays it.
  SoundManager::Instance().LoadCueSheetDefault("system_se/system_se", GameConfig::Sound::SoundType::se);
  float loudest = 0;
  app.sound.listener = [&](const float* stereo, size_t frames) {
    // Left and right samples alternate, hence two for each frame. The loudest one of either side
    // is kept.
    for (size_t i = 0; i < 2 * frames; ++i) loudest = std::max(loudest, std::abs(stereo[i]));
  };
  const auto hear = [&](double seconds) {
    // Each call starts from silence and gives the peak of its own stretch of time alone.
    loudest = 0;
    Run(seconds);
    return loudest;
  };
  Read("[se_play storage=se_loop_rain type=1][p][se_stop][p last=1]");
  ReadToPage();
  const float rain = hear(1);
  EXPECT_GT(rain, 0.01);
  novel->GetReading()->ReadOnFrom("p");  // a tap would be heard
  Frames(2);
  ReadToPage();
  // The first tenth of a second is passed over. The second must lie between a tenth and nine
  // tenths of the full rain, which rules out both a sudden stop and no fading at all. After 0.3
  // seconds more there is exact silence.
  hear(0.1);
  const float ebb = hear(0.1);
  EXPECT_GT(ebb, 0.1 * rain);
  EXPECT_LT(ebb, 0.9 * rain);
  hear(0.3);
  EXPECT_EQ(hear(1), 0);
}

/// Whatever page follows: a refused end leads to the title.
TEST_F(StoryWindow, LeavesNoRainAndTheNextMusicItsVolume) {
  SoundManager::Instance().LoadCueSheetDefault("system_se/system_se", GameConfig::Sound::SoundType::se);
  // The story stops the music but not the rain: the scene tag has to end that.
  Read("[bgm_play storage=bgm_title_001][se_play storage=se_loop_rain type=1][p][bgm_stop][scene]");
  ReadToPage();
  EXPECT_TRUE(AppMgrs::Audio()->sourceLoopSe->IsPlaying());
  novel->GetReading()->ReadOnFrom("p");
  for (int i = 0; i < 60 && !Now().Is("scene"); ++i) Frames(1);
  // The next music plays through the same source, so a volume left low by fading out would make it
  // too quiet.
  EXPECT_EQ(AppMgrs::Audio()->sourceBgm->Volume(), 1);
  Run(0.5);
  EXPECT_FALSE(AppMgrs::Audio()->sourceLoopSe->IsPlaying());
  TakeLog();  // no page follows here
}

TEST_F(StoryWindow, MakesRoomForThePicture) {
  Read("[messageframe_show time=0][message val=一][p][message val=二][p]");
  ReadToPage();
  novel->GetReading()->UIStore.Dispatch(FullscreenAction{});
  Run(0.5);
  EXPECT_EQ(Seen(), "");
  // This tap only brings the window back: 一 is still there, not 二.
  Tap();
  Run(0.5);
  EXPECT_EQ(Seen(), "一|");
}

TEST_F(StoryWindow, ShakesAsLongAsItIsTold) {
  Read("[messageframe_show time=0][message val=一][p][shake_on name=messageframe val=0.1 time=500][p last=1]");
  ReadToPage();
  const Node& paper = *window->FindBelow("messageFrame");
  // Taken before the shaking starts, to compare with afterwards.
  const Vec3 home = paper.Position();
  Tap();
  bool hasMoved = false;
  // Sixty frames are two seconds, ample for a shake of 500 milliseconds. Any single frame away
  // from home is enough to count as movement.
  for (int i = 0; i < 60 && !Now().Has("last"); ++i) {
    Frames(1);
    hasMoved |= paper.Position() != home;
  }
  EXPECT_TRUE(hasMoved);
  EXPECT_TRUE(Now().Has("last"));
  // Compared exactly, so that repeated shaking can't shift the paper bit by bit.
  EXPECT_EQ(paper.Position(), home);
}

TEST_F(StoryWindow, FillsTheScreenWithWords) {
  PlayerSetting::Instance().novelTextPlaySpeed = 2;
  std::string script =
      "[messageframe_show time=0][novel_mode_on time=0][name_plate val=direction][message val=宛名。][p]";
  // Twelve blocks of one speaker with two messages each: more than one page holds, so the words
  // have to go on to a new one.
  for (int i = 0; i < 12; ++i) script += "[name_plate val=user][message val=『塩』][message val=『{棚:たな}』][p]";
  Read(script + "[novel_mode_off time=0][cm][message val=窓][p][messageframe_show time=0][p]");
  ReadToPage();
  EXPECT_EQ(Seen(), "宛名。|");
  Turn();
  EXPECT_EQ(Seen(), "宛名。|詩名|『塩』|『棚』|");
  const Node& page = *window->FindBelow("novelModeContent");
  for (int i = 1; i < 12; ++i) {
    Turn();
    const Node& last = *page.Children().back();
    // The lower edge of the newest row must still lie on the page, so a new page begins before the
    // text runs out at the bottom.
    EXPECT_TRUE(page.WorldBounds().Contains({0, last.WorldBounds().bottom})) << Seen();
    EXPECT_TRUE(Seen().ends_with("詩名|『塩』|『棚』|")) << "also on a new page: " << Seen();
  }
  // Leaving the full page doesn't bring back the message frame, though it was shown at the start.
  // 窓 is already written but appears only after the next messageframe_show.
  Turn();
  EXPECT_EQ(Seen(), "") << "the window comes when it is called";
  Turn();
  EXPECT_EQ(Seen(), "窓|");
}

/// Beside a speaker, narration is paler; a page that has nothing else is dark.
TEST_F(StoryWindow, NarrationIsPalerBesideASpeaker) {
  PlayerSetting::Instance().novelTextPlaySpeed = 2;
  const std::string narration = "[name_plate val=direction][message val=窓][p]";
  std::string script = "[novel_mode_on time=0]" + narration + "[name_plate val=標][message val=塩][p]";
  for (int i = 0; i < 20; ++i) script += narration;
  Read(script);
  // Lists the messages with their ink, 濃 for the colour "sumi" and 淡 for any other. "窓淡塩濃" is pale
  // narration followed by dark speech.
  const auto inks = [this] {
    std::string seen;
    for (const auto& row : window->FindBelow("novelModeContent")->Children()) {
      for (const auto& message : row->FindBelow("MessagePanel")->Children()) {
        const auto& label = *message->Get<Label>();
        seen += label.Text() + (label.GetColor() == app.styles.ColorNamed("sumi") ? "濃" : "淡");
      }
    }
    return seen;
  };
  ReadToPage();
  EXPECT_EQ(inks(), "窓濃");
  Turn();
  // The narration was dark a moment ago: when a speaker joins the page, what is already written
  // turns pale too.
  EXPECT_EQ(inks(), "窓淡塩濃");
  Turn();
  EXPECT_EQ(inks(), "窓淡塩濃窓淡");
  // One of the twenty narrations is read above, so nineteen turns are left in which the page must
  // change.
  for (int i = 0; i < 19 && inks().find("塩") != std::string::npos; ++i) Turn();
  EXPECT_EQ(inks(), "窓濃") << "the next page is without him";
}

TEST_F(StoryWindow, LeavesTimeToReadAFullPage) {
  PlayerSetting::Instance().novelAutoTextPlaySpeed = 0;
  PlayerSetting::Instance().novelTextPlaySpeed = 2;
  // Two messages of 48 signs are 96, four times 24, so the page stays for four times five seconds.
  // It is still there after 19.8 and turned after 20.2.
  std::string signs;
  for (int i = 0; i < 48; ++i) signs += "字";
  Read("[novel_mode_on time=0][message val=" + signs + "][message val=" + signs +
       "][p][message val=短][p][p last=1]");
  novel->GetReading()->UIStore.Dispatch(AutoAction{});
  ReadToPage();
  Run(19.8);
  EXPECT_EQ(Seen(), signs + "|" + signs + "|") << "five seconds for 24 signs";
  Run(0.4);
  EXPECT_EQ(Seen(), signs + "|" + signs + "|短|");
  // Only the one new sign counts now. All 97 on the page would hold it for another twenty seconds.
  Run(1.1);
  EXPECT_TRUE(Now().Has("last")) << "the page before it was read already";
  novel->GetReading()->UIStore.Dispatch(NeutralAction{});
}

/// Whether somebody reads each page or passes them all.
TEST_F(StoryWindow, LooksAlikeAfterASkip) {
  // Here [cm] takes the name and the words, while [er] takes the words alone, so 標 remains after
  // the frame has faded out and in.
  const struct {
    const char *story, *seen;
  } cases[] = {
      {"[messageframe_show][name_plate val=標][message val=一][p][cm][name_plate val=刻][message val=二 size=40]",
       "刻|二|"},
      {"[messageframe_show][name_plate val=標][message val=一][p][cm]", ""},
      {"[messageframe_show][message val=一][p][messageframe_hide]", ""},
      {"[messageframe_show][name_plate val=標][message val=一][p][fade_out target=messageframe][er]"
       "[fade_in target=messageframe]",
       "標|"},
      {"[messageframe_show][novel_mode_on][name_plate val=標][message val=一][p][name_plate val=刻][message "
       "val=二]",
       "標|一|刻|二|"},
      {"[novel_mode_on][name_plate val=標][message val=一][p][novel_mode_off][messageframe_show]", ""},
  };
  for (const auto& each : cases) {
    for (const bool skips : {false, true}) {
      // The skip starts at the first "p", before any tag of the story has run, and skip_stop ends
      // it ahead of the last page.
      Read("[p]" + std::string(each.story) + "[skip_stop][p last=1]");
      ReadToPage();
      if (skips) novel->GetReading()->Skip(false, {});
      for (int i = 0; i < 9 && !Now().Has("last"); ++i) Turn();
      // Most of these tags fade over some time, and Seen leaves out a group until it is almost
      // opaque.
      Run(1);
      EXPECT_EQ(Seen(), each.seen) << each.story << (skips ? " skipped" : " read");
    }
  }
}

/// Each page frees what isn't seen: a cursor or a finger's ring would be read again, while everything waits.
TEST_F(StoryWindow, WhatComesAndGoesOnAPageIsntReadAgain) {
  engine::Offscreen screen(app, 640, 1136);
  Read("[messageframe_show time=0][name_plate val=標][message val=一][p]");
  ReadToPage();
  Run(1);
  // Hidden before the unused pictures are freed, so the cursor's picture must be held by something
  // other than being drawn.
  window->FindBelow("cursor")->SetActive(false);
  engine::Texture::FreeUnused();
  for (int i = 0; i < 10; ++i) screen.Draw(true);
  for (const char* name : {"tap-cursor", "touch-ring", "scrap-kite", "scrap-corner", "scrap-strip", "dust"}) {
    EXPECT_TRUE(app.sprites.Find(name)->texture->IsHeld()) << name;
  }
  // The opposite case: if nothing were ever freed, the loop above would prove nothing.
  EXPECT_FALSE(app.sprites.Find("lamp-flash")->texture->IsHeld()) << "that belongs to another page";
}

}  // namespace
