#include "startup/title_canvas_controller.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

#include <fstream>
#include <set>

#include "core/config/game_config.h"
#include "core/settings/player_setting.h"
#include "core/settings/util_player_prefs.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/packs.h"
#include "data/records/sql.h"
#include "data/user_data_pack.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/steps.h"
#include "engine/store/package.h"
#include "engine/store/settings.h"
#include "engine/video/movie_player.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/window/offscreen.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "game/movie_manager.h"
#include "game/sound_manager.h"
#include "localserver/local_database.h"
#include "localserver/save_copy.h"
#include "net/cache/file_manager.h"
#include "scenario/state/novel_save.h"
#include "startup/init_opening_canvas_controller.h"
#include "tests/startup/start_fixture.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/system/page_fade.h"

using namespace Zeph;

namespace {

class TitleTest : public StartFixture {
 protected:
  TitleTest() { LocalDatabase::Place(app.package, "new", home.path / "data"); }

  void Do(const std::string& sql) { LocalDatabase(home.path / "data").ExecuteNonQuery(sql, {}); }
  TitleCanvasController* Title() { return dynamic_cast<TitleCanvasController*>(Page("Title")); }
  bool CanBegin() { return Title() && Title()->tapStartButton->node->IsActive(); }
  /// The names of the files that were put aside.
  std::set<std::string> Aside() const {
    std::set<std::string> kept;
    for (const auto& file : std::filesystem::recursive_directory_iterator(home.path / "data")) {
      const std::filesystem::path folder = file.path().parent_path();
      if (folder.filename().string().starts_with("aside-")) kept.insert(file.path().filename());
    }
    return kept;
  }
  void RemoveCopies() {
    for (const auto& copy : SaveCopy::AllIn(home.path / "data")) std::filesystem::remove_all(copy);
  }
  static bool IsCalled() { return UtilPlayerPrefs::GetInt(GameConfig::PlayerPrefs::IS_TITLE) == 1; }

  /// Nobody can be let in, until it is mended.
  void TryAgainAfter(const std::string& fault, const std::string& mended) {
    Do(fault);
    StartGame(app);
    Await([] { return DialogManager::Instance() && Dialog(); });
    Run(1);
    EXPECT_EQ(Loaded(), "Title");
    EXPECT_FALSE(CanBegin());
    EXPECT_FALSE(TakeLog().empty());
    const engine::Ref<TitleCanvasController> former = Title();
    Do(mended);
    Answer(1);
    Await([this] { return CanBegin(); });
    EXPECT_FALSE(former);
    EXPECT_FALSE(DialogManager::Instance()->IsShow());
  }
};

TEST_F(TitleTest, ADamagedSaveIsReadAgainWheneverThePlayerWants) {
  Do("ALTER TABLE user_status RENAME TO lost");
  StartGame(app);
  // The back key must not begin anew, either.
  for (const bool isBackKey : {false, true}) {
    Await([] { return DialogManager::Instance() && Dialog(); });
    Run(1);
    EXPECT_EQ(Dialog()->Title->Text(), "セーブデータの破損");
    EXPECT_FALSE(CanBegin());
    if (isBackKey) Do("ALTER TABLE lost RENAME TO user_status");
    isBackKey ? Dialog()->OnClickBackKey() : Dialog()->OnClick(2);
    Run(0.1);
  }
  Await([this] { return CanBegin(); });
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_EQ(TakeLog().size(), 2u);
}

TEST_F(TitleTest, LostSettingsAreToldOnceAndTakeTheBookmarkAlong) {
  const auto data = home.path / "data";
  std::ofstream(data / "NovelData") << "a place in a story";
  std::ofstream(home.path / "settings.json") << "sea water";
  app.settings = engine::Settings(home.path / "settings.json");
  StartGame(app);
  Await([] { return DialogManager::Instance() && Dialog(); });
  Run(1);
  EXPECT_NE(Dialog()->Msg->Text().find("読めなかった設定としおりを"), std::string::npos);
  EXPECT_FALSE(CanBegin());
  EXPECT_FALSE(std::filesystem::exists(data / "NovelData"));
  app.settings.Finish();
  EXPECT_TRUE(engine::Settings(home.path / "settings.json").HasLoss()) << "whoever goes now hears of it again";
  Answer(1);
  Await([this] { return CanBegin(); });
  GameManager::Instance()->GoTitle();
  Run(2);
  Await([this] { return CanBegin(); });
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_EQ(TakeLog().size(), 3u) << "the settings when read and when put aside, and the bookmark";
}

/// Without the main one the others are no save, either: the player may still find it. Then it stays, whatever he
/// taps.
TEST_F(TitleTest, WhoLacksHisMainDatabaseIsAskedFirst) {
  const auto main = home.path / "data/zeph_user.db", elsewhere = home.path / "elsewhere.db";
  StartGame(app);
  for (const int button : {2, 0}) {
    Await([this] { return CanBegin(); });
    std::filesystem::rename(main, elsewhere);
    GameManager::Instance()->GoTitle();
    Await([] { return DialogManager::Instance() && Dialog(); });
    Run(1);
    EXPECT_EQ(Dialog()->Title->Text(), "セーブデータの破損");
    std::filesystem::rename(elsewhere, main);
    Answer(button);
  }
  Await([this] { return CanBegin(); });
  EXPECT_EQ(Aside(), std::set<std::string>{});
  EXPECT_FALSE(TakeLog().empty());
}

/// Whatever the game was doing when it was closed: he hears of it until he has closed the dialog.
TEST_F(TitleTest, WhoHasLostHisChoicesIsToldAndGoesOn) {
  const auto history = home.path / "data/zeph_history.db";
  StartGame(app);
  for (const bool isDamaged : {false, true}) {
    Await([this] { return CanBegin(); });
    RemoveCopies();
    std::filesystem::remove(history);
    if (isDamaged) std::ofstream(history) << "sea water";
    GameManager::Instance()->GoTitle();
    Await([] { return DialogManager::Instance() && Dialog(); });
    Run(1);
    EXPECT_EQ(Dialog()->Title->Text(), "選択の記録の破損");
    EXPECT_FALSE(CanBegin());
    EXPECT_EQ(std::filesystem::exists(history), isDamaged) << "the next start would tell him again";
    Answer(1);
  }
  Await([this] { return CanBegin(); });
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
  TakeLog();
}

/// Each time he comes home a copy keeps what he has. A bookmark stays where it was.
TEST_F(TitleTest, WithADamagedSaveHeGoesOnFromWhenHeWasLastAtHome) {
  const auto data = home.path / "data";
  app.calendar.now = [] {
    return std::chrono::sys_days(std::chrono::December / 30 / 2026) + std::chrono::minutes(245);
  };
  app.calendar.offset = [](auto) { return std::chrono::seconds(0); };
  StartGame(app);
  Await([this] { return CanBegin(); });
  Do("UPDATE user_status SET gold = 777");
  GameManager::Instance()->GoHome();
  Await([this] { return Page("Home") && Page("Home")->IsStarted(); });
  Do("UPDATE user_status SET gold = 778");
  std::ofstream(data / "NovelData") << "a place in a story";
  for (const char* file : {"zeph_history.db", "zeph_user.db"}) {
    std::ofstream(data / file) << "sea water";
    GameManager::Instance()->GoTitle();
    Await([] { return Dialog() != nullptr; });
    Run(1);
    EXPECT_EQ(Dialog()->Title->Text(), "セーブデータの破損");
    EXPECT_NE(Dialog()->Msg->Text().find("12月30日 4時05分の\nつづきから"), std::string::npos);
    Answer(1);
    Await([this] { return CanBegin(); });
    EXPECT_EQ(User().user_status[0].gold, 777);
  }
  EXPECT_EQ(Aside(), (std::set<std::string>{"zeph_history.db", "zeph_user.db", "zeph_user_common.db"}));
  EXPECT_TRUE(std::filesystem::exists(data / "NovelData"));
  TakeLog();
}

/// Whatever the title finds, nobody is led there a second time. But when he goes on from a sound copy any damage is
/// a new one.
TEST_F(TitleTest, DamageThatACopyFindsLeadsToTheTitleOnce) {
  const auto isTold = [this] {
    const int before = DialogManager::Instance()->AskedFor();
    SaveKeeper::Instance()->Copy();
    Run(2);
    return DialogManager::Instance()->AskedFor() > before;
  };
  const auto goHome = [this] {
    Await([this] { return CanBegin(); });
    GameManager::Instance()->GoHome();
    Await([this] { return Page("Home") && !Page("Home")->IsFade(); });
  };
  StartGame(app);
  goHome();
  Do("UPDATE user_status SET gold = 777");
  signal(SIGXFSZ, SIG_IGN);
  rlimit room{};
  getrlimit(RLIMIT_FSIZE, &room);
  const rlimit little{10000, room.rlim_max};
  setrlimit(RLIMIT_FSIZE, &little);
  EXPECT_FALSE(isTold()) << "only the room is missing";
  setrlimit(RLIMIT_FSIZE, &room);
  signal(SIGXFSZ, SIG_DFL);
  EXPECT_FALSE(isTold());

  for (const char* evening : {"first", "second"}) {
    SCOPED_TRACE(evening);
    Do("DROP TABLE user_item");
    ASSERT_TRUE(isTold());
    EXPECT_EQ(Dialog()->Title->Text(), "セーブデータの破損");
    EXPECT_FALSE(isTold()) << "he knows it";
    Answer(1);
    Await([this] { return Title() && Dialog(); });
    EXPECT_NE(Dialog()->Msg->Text().find("つづきから"), std::string::npos);
    Answer(1);
    goHome();
    EXPECT_EQ(User().user_status[0].gold, 777);
  }
  TakeLog();
}

/// While a copy reads the databases, whoever stores something waits.
TEST_F(TitleTest, WhatOneFrameStoresIsCopiedOnceAtItsEnd) {
  const auto copiedGold = [this] {
    int gold = -1;
    const auto copies = SaveCopy::AllIn(home.path / "data");
    if (copies.empty()) return gold;
    LocalDatabase(copies.front()).ExecuteQuery("SELECT gold FROM user_status", {}, [&](const SqlRow& row) {
      gold = static_cast<int>(row.Int64(0));
    });
    return gold;
  };
  const auto storeAndCopy = [this](const char* gold) {
    Do(std::string("UPDATE user_status SET gold = ") + gold);
    SaveKeeper::Instance()->Copy();
  };
  StartGame(app);
  Await([this] { return CanBegin(); });
  RemoveCopies();
  storeAndCopy("1");
  storeAndCopy("2");
  EXPECT_EQ(copiedGold(), -1);
  EXPECT_TRUE(SaveKeeper::Instance()->IsBusy()) << "the title must not look at them yet";
  Frames(2);
  EXPECT_EQ(copiedGold(), 2);

  storeAndCopy("3");
  app.scenes.UnloadAll();
  app.steps.FreeBuried();
  EXPECT_EQ(copiedGold(), 3) << "the game has ended just then";
}

TEST_F(TitleTest, APartnerWhoCameWithANewerGameIsThere) {
  StartGame(app);
  Await([this] { return CanBegin(); });
  const UserDataPack& user = *GameManager::Instance()->user;
  const size_t partners = user.user_quest_main.size(), cards = user.user_member.size();
  Do("DELETE FROM user_quest_main WHERE main_member_id = 3");
  Do("DELETE FROM user_member WHERE member_id / 1000 % 10 = 1");
  GameManager::Instance()->GoTitle();
  Run(2);
  Await([this] { return CanBegin(); });
  EXPECT_EQ(user.user_quest_main.size(), partners);
  EXPECT_EQ(user.user_member.size(), cards);
}

TEST_F(TitleTest, WithADamagedSaveOneCanBeginAnew) {
  const auto data = home.path / "data";
  std::ofstream(data / "zeph_user.db") << "sea water";
  std::ofstream(data / "NovelData") << "a place in a story";
  const std::string answered = "NovelSelection_100101001";
  UtilPlayerPrefs::SetString(answered, "3");
  StartGame(app);
  Await([] { return DialogManager::Instance() && Dialog(); });
  Run(1);
  Answer(0);
  Await([this] { return CanBegin(); });
  EXPECT_FALSE(UtilPlayerPrefs::IsEnable(answered)) << "the old answer would be the only one left";
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
  EXPECT_EQ(Aside(),
            (std::set<std::string>{"NovelData", "zeph_history.db", "zeph_user.db", "zeph_user_common.db"}));
  TakeLog();
}

/// Or a kill has left only his bookmark, while he began anew.
TEST_F(TitleTest, WhoeverDeletesHisSaveAnswersForHimself) {
  const std::string answered = "NovelSelection_100101001";
  UtilPlayerPrefs::SetString(answered, "3");
  UtilPlayerPrefs::SetInt("NovelStageID", 100101001);
  for (const auto& file : LocalDatabase::FilesIn(home.path / "data")) std::filesystem::remove(file);
  std::ofstream(home.path / "data/NovelData") << "a place in a story";
  StartGame(app);
  Await([this] { return CanBegin(); });
  EXPECT_FALSE(UtilPlayerPrefs::IsEnable(answered)) << "the old answer would be the only one left";
  EXPECT_FALSE(NovelSave::Instance().IsSaveData());
  EXPECT_EQ(Aside(), std::set<std::string>{"NovelData"});
  TakeLog();  // nobody could have read it
}

TEST_F(TitleTest, TheWayInComesSoftlyAndIsOpenAtOnce) {
  const auto alpha = [this] { return Title()->tapStartButton->node->Get<Group>()->Alpha(); };
  StartGame(app);
  Await([this] { return CanBegin(); });
  Run(0.3);
  EXPECT_EQ(alpha(), 1);
  const engine::Ref<TitleCanvasController> former = Title();
  GameManager::Instance()->GoTitle();
  Await([&] { return !former && CanBegin(); });
  EXPECT_LT(alpha(), 0.5f);
  const Vec2 place = Title()->tapStartButton->node->WorldBounds().Middle();
  app.input.PointerDown(0, place);
  app.input.PointerUp(0, place);
  Frames(2);
  EXPECT_TRUE(Title()->IsLeaving());
}

TEST_F(TitleTest, APlayerWhoCannotBeginTriesAgain) {
  TryAgainAfter("CREATE TRIGGER full BEFORE INSERT ON user_status BEGIN SELECT RAISE(ABORT, 'no room'); END",
                "DROP TRIGGER full");
}

TEST_F(TitleTest, WhoeverLeavesDuringTheCallHasNotHeardIt) {
  StartGame(app, "Title");
  Await([this] { return Title() && Title()->startFlag; });
  Run(0.3);
  EXPECT_FALSE(CanBegin());
  Title()->StartNextScene("A");
  Run(10);
  EXPECT_EQ(Loaded(), "A");
  EXPECT_FALSE(IsCalled());
}

TEST_F(TitleTest, WithoutANetworkItLeadsBackToTheSplash) {
  UtilPlayerPrefs::SetInt("network_reachable", 0);
  StartGame(app, "Title");
  Await([] { return DialogManager::Instance() && Dialog(); });
  EXPECT_EQ(Dialog()->Title->Text(), "システムエラー");
  Run(1);
  Answer(1);
  Await([this] { return Page("InitSplash") != nullptr; });
}

TEST_F(TitleTest, TheSplashStaysWhileAQuestionIsOpen) {
  StartGame(app);
  Await([this] { return Page("InitSplash") != nullptr; });
  Run(3);
  CommonDialog::AppEndOnClickBackKey();
  Run(4);
  EXPECT_EQ(Loaded(), "InitSplash");
  Answer(0);
  Await([this] { return Title() || Page("InitOpening"); });
  EXPECT_TRUE(Title()) << "the film is for whoever has been there";
  EXPECT_FALSE(app.WantsToQuit());
}

TEST_F(TitleTest, SoundsAsLoudAsThePlayerWantsFromTheSplashOn) {
  UtilPlayerPrefs::SetFloat(PlayerSetting::BGM_VOLUME_KEY, 0.2f);
  UtilPlayerPrefs::SetFloat(PlayerSetting::VOICE_VOLUME_KEY, 0.3f);
  StartGame(app);
  Await([this] { return Title() != nullptr; });
  EXPECT_FLOAT_EQ(AppMgrs::Audio()->sourceBgm->Volume(), 0.2f);
  EXPECT_FLOAT_EQ(AppMgrs::Audio()->sourceVoice->Volume(), 0.3f);
}

TEST_F(TitleTest, AnOpeningThatCannotBePlayedLeadsToTheTitle) {
  Open("A");
  const std::filesystem::path movie = MovieManager::UsmFilePath(InitOpeningCanvasController::MOVIE);
  Await([] { return FileManager::Instance().isReady; });
  ASSERT_TRUE(std::filesystem::remove(movie));
  std::ofstream(movie) << "no movie";
  Page("A")->StartNextScene("InitOpening");
  Await([this] { return Title() != nullptr; });
  EXPECT_FALSE(TakeLog().empty());
}

/// One bit of each has turned.
TEST_F(TitleTest, ADamagedSoundOrFilmKeepsNobodyOutAndIsReplaced) {
  StartGame(app);
  Await([this] { return CanBegin(); });
  engine::Offscreen screen(app, 64, 114);
  app.draw = [&screen] { screen.Draw(); };
  SoundManager& sound = SoundManager::Instance();
  const auto bindAnew = [&sound] {
    sound.RemoveDefaultSoundPack();
    sound.LoadCueSheetDefault("system_se/system_se", GameConfig::Sound::SoundType::se);
  };
  const auto watch = [this] {
    Title()->GoTo<InitOpeningCanvasController>();
    Await([this] { return Page("InitOpening") != nullptr; });
    Run(30, 0.5);
  };
  const struct {
    const char* what;
    std::string file, before;
    size_t distance;
    std::function<void()> meet;
  } cases[] = {
      {"a recording", "sound/build_system.acb", "se_system_tap_to_start.ogg", 1000,
       [&sound] { sound.PlaySe("se_system_tap_to_start"); }},
      {"a list of cues", "sound/se/system_se/system_se.acb", "cues.json", 20, bindAnew},
      {"a film's length: it claims days", "movie/Vellumshrine_OP.usm", "\x44\x89\x88", 3, watch},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    const engine::Package copies(home.path / "data");
    const std::string whole = copies.Read(each.file).value();
    std::string damaged = whole;
    damaged.at(whole.find(each.before) + each.distance) ^= 1;
    std::ofstream(copies.Folder() / each.file, std::ios::binary) << damaged;
    each.meet();
    Await([this] { return CanBegin(); });
    Await([&] { return copies.Read(each.file) == whole; });
    EXPECT_FALSE(TakeLog().empty());
  }
  app.draw = {};
}

TEST_F(TitleTest, TheOpeningStandsStillUntilTheScreenIsCovered) {
  Open("A");
  Await([] { return FileManager::Instance().isReady; });
  Page("A")->GoTo<InitOpeningCanvasController>();
  engine::Ref<engine::MoviePlayer> film;
  Await([&] { return (film = app.scenes.FindFirst<engine::MoviePlayer>()) && film->Time() > 1; });
  dynamic_cast<InitOpeningCanvasController&>(*Page("InitOpening")).OnClickSkipButton();
  const double skipped = film->Time();
  const auto* cover = app.scenes.FindFirst<System::PageFade>(true);
  for (; cover->FadeAlpha() < 1; Frames(1)) ASSERT_TRUE(film && film->Time() == skipped);
  Await([this] { return Title() != nullptr; });
}

TEST_F(TitleTest, ComesWithoutASoundWhereNobodyCanLookIntoItsFolder) {
  std::filesystem::create_symlink("sound", home.path / "data/sound");  // leads to itself
  StartGame(app);
  Await([this] { return CanBegin(); });
  EXPECT_FALSE(TakeLog().empty());
}

/// The player's folder belongs to somebody else.
class ClosedHomeTest : public StartFixture {
 protected:
  ClosedHomeTest() { Close(true); }
  ~ClosedHomeTest() override { Close(false); }

  void SetUp() override {
    std::error_code refused;
    if (!std::filesystem::exists(app.package.Folder(), refused))
      GTEST_SKIP() << "Root keeps the package where nobody else may read it";
  }

  /// Whoever runs the tests as root is nobody until then.
  void Close(bool isClosed) const {
    if (!isClosed && seteuid(getuid()) != 0) ADD_FAILURE() << "root isn't back";
    chmod(home.path.c_str(), isClosed ? 0 : 0700);
    if (isClosed && getuid() == 0 && seteuid(65534) != 0) ADD_FAILURE() << "root stays";
  }
};

TEST_F(ClosedHomeTest, IsToldUntilItIsOpen) {
  StartGame(app);
  Await([] { return DialogManager::Instance() && Dialog(); });
  Run(1);
  EXPECT_EQ(Loaded(), "Title");
  EXPECT_NE(Dialog()->Msg->Text().find(home.path.string()), std::string::npos);
  Close(false);
  Answer(1);
  Await([this] {
    const auto* title = dynamic_cast<TitleCanvasController*>(Page("Title"));
    return title && title->tapStartButton->node->IsActive();
  });
  EXPECT_TRUE(AppMgrs::Audio()->sourceBgm->IsPlaying()) << "its sounds came late, too";
  TakeLog();
}

/// So deep in folders that no database can be opened there.
struct FarHomeTest : StartFixture {
  FarHomeTest() : StartFixture(Far()) {}
  static std::filesystem::path Far() {
    return std::filesystem::temp_directory_path() / std::string(240, 'a') / std::string(240, 'b');
  }
  ~FarHomeTest() override { std::filesystem::remove_all(Far().parent_path()); }
};

TEST_F(FarHomeTest, IsTold) {
  StartGame(app);
  Await([] { return DialogManager::Instance() && Dialog(); });
  Run(1);
  EXPECT_NE(Dialog()->Msg->Text().find("パスが長すぎます"), std::string::npos);
  TakeLog();
}

/// Nothing can be written there, and no byte is free.
struct FullDiskTest : StartFixture {
  FullDiskTest() : StartFixture("/proc/zeph") {}
};

TEST_F(FullDiskTest, IsToldOnceAndMeasuredAgain) {
  StartGame(app);
  for (int measured = 0; measured < 2; ++measured) {
    Await([] { return DialogManager::Instance() && Dialog(); });
    Run(1);
    EXPECT_EQ(Loaded(), "Title");
    EXPECT_EQ(Dialog()->Msg->Text(), "端末の容量が足りません");
    EXPECT_TRUE(DialogManager::Instance()->StackDialog().empty());
    Answer(1);
  }
  EXPECT_FALSE(TakeLog().empty());
}

}  // namespace
