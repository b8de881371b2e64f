/*
 * Drives the menu, option and help pages with taps, drags and the back key, then looks at what
 * they leave in the preferences, the audio channels and the loaded page. Page changes and replies
 * take time, so the game runs for a while between an action and its check. Stored values are
 * written past PlayerSetting, which is why Forget comes before the option page opens. The help
 * desk test swaps the shared game library and puts a plain one back.
 */
#include <cmath>

#include "core/settings/player_setting.h"
#include "core/settings/util_player_prefs.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/platform/view.h"
#include "engine/scene/input.h"
#include "engine/sound/sound.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "game/app_mgrs.h"
#include "menu/faq_and_contact_canvas_controller.h"
#include "menu/menu_canvas_controller.h"
#include "menu/option_parameter_setting.h"
#include "net/cache/util_file.h"
#include "net/game_lib_data.h"
#include "net/net_work_controller.h"
#include "tests/menu/menu_fixture.h"
#include "ui/input/custom_slider.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/system/title.h"
#include "ui/widgets/text_page.h"
#include "ui/widgets/web_view_object.h"
#include "unplayed/net/server_transport.h"

using namespace Zeph;
using MenuScene::MenuButtonData;

namespace {

class MenuPagesTest : public MenuFixture {
 protected:
  /// The menu with these rows, opened from a page "A".
  void OpenMenu(const std::vector<MenuButtonData>& rows) {
    // "A" comes first so that the menu has a page to go back to.
    Open("A");
    Page("A")->StartNextScene("Menu", rows);
    Run(3);
    // A failure here ends this helper alone; the test that called it goes on.
    ASSERT_EQ(Loaded(), "Menu");
  }
  void TapRow(const std::string& name) {
    for (auto* row : app.scenes.FindAll<ListRow>()) {
      if (row->Part<engine::Button>().label->Text() == name) return Tap(*row);
    }
    FAIL() << "no row " << name;
  }
};

TEST_F(MenuPagesTest, ARowDoesWhatItsEntrySays) {
  OpenMenu({{.name = "何もない"},
            {.name = "窓口", .nextSceneName = "B", .URL = "javascript:alert(1)"},
            {.name = "声", .nextSceneName = "voice_delete"},
            {.name = "次へ", .nextSceneName = "C"}});
  TapRow("何もない");
  EXPECT_FALSE(DialogManager::Instance()->IsShow());

  TapRow("窓口");  // its address comes before its page, and nothing opens that one
  ASSERT_TRUE(Dialog());
  Answer(1);
  EXPECT_EQ(Loaded(), "Menu");
  TakeLog();

  // A file is put there so that its removal can be seen. The deletion goes on after the answer, so
  // its closing dialog is awaited before looking.
  const std::string voice = UtilFile::LocalDownloadPath() + "sound/voice/prologue_1.acb";
  UtilFile::WriteData(voice, "from a server");
  TapRow("声");
  ASSERT_TRUE(Dialog());
  EXPECT_EQ(Dialog()->Title->Text(), "ストーリーボイスの削除");
  Answer(2);
  Await([] { return Dialog() && Dialog()->Title->Text() == "ストーリーボイス削除完了"; });
  EXPECT_FALSE(std::filesystem::exists(voice));
  Run(1);
  Answer(1);
  EXPECT_FALSE(DialogManager::Instance()->IsShow());

  TapRow("次へ");
  Run(2);
  EXPECT_EQ(Loaded(), "C");
}

TEST_F(MenuPagesTest, TheTitleBoardLeadsBackToWhereOneCameFrom) {
  OpenMenu({});
  Tap(*Part<System::Title>().btn);
  Run(2);
  EXPECT_EQ(Loaded(), "A");
  // Going on from A to Home to Menu tells the page before from the first one: the board must now
  // lead to Home, not to A.
  for (const char* next : {"Home", "Menu"}) {
    Page(Loaded())->StartNextScene(next);
    Run(3);
  }
  ASSERT_EQ(Loaded(), "Menu");
  Tap(*Part<System::Title>().btn);
  Run(2);
  EXPECT_EQ(Loaded(), "Home");
}

TEST_F(MenuPagesTest, TheOptionsShowWhatIsStoredAndChangeNothing) {
  // Taken before the page opens, since the threshold is larger while the options are up and must
  // come back to this value.
  const float before = app.input.dragThreshold;
  UtilPlayerPrefs::SetFloat(PlayerSetting::BGM_VOLUME_KEY, 0.3f);
  // 5 is shown as toggle 2 and -3 as toggle 0, while the stored numbers stay as they are. The
  // voice volume is left unset and shows its default.
  UtilPlayerPrefs::SetInt(PlayerSetting::TEXT_SPEED_KEY, 5);
  UtilPlayerPrefs::SetInt(PlayerSetting::AUTO_PLAY_SPEED_KEY, -3);
  PlayerSetting::Forget();
  Open("Option");
  auto& sheet = Part<Option::OptionParameterSetting>();
  EXPECT_EQ(sheet.sliBgm->Value(), 0.3f);
  EXPECT_EQ(sheet.sliVoice->Value(), PlayerSetting::DEFAULT_VOICE_VOLUME);
  EXPECT_EQ(sheet.textSpeed->GetTogglesIsOnNum(), 2);
  EXPECT_EQ(sheet.autoPlaySpeed->GetTogglesIsOnNum(), 0);
  // Setting the toggle from code, either way, must not count as a choice: 5 is still stored below.
  // A tap further down does store its index.
  for (const bool isFirst : {true, false}) {
    sheet.textSpeed->SetDefaultParam(isFirst);
    EXPECT_EQ(sheet.textSpeed->GetToggleIsOn(), isFirst);
  }
  EXPECT_FALSE(UtilPlayerPrefs::IsEnable(PlayerSetting::VOICE_VOLUME_KEY));
  EXPECT_EQ(UtilPlayerPrefs::GetInt(PlayerSetting::TEXT_SPEED_KEY), 5);
  EXPECT_EQ(UtilPlayerPrefs::GetInt(PlayerSetting::AUTO_PLAY_SPEED_KEY), -3);

  sheet.sliVoice->SetValue(0.5f);
  EXPECT_EQ(UtilPlayerPrefs::GetFloat(PlayerSetting::VOICE_VOLUME_KEY), 0.5f);
  Tap(*sheet.textSpeed->toggles[0]);
  Tap(*sheet.autoPlaySpeed->toggles[1]);
  EXPECT_EQ(UtilPlayerPrefs::GetInt(PlayerSetting::TEXT_SPEED_KEY), 0);
  EXPECT_EQ(UtilPlayerPrefs::GetInt(PlayerSetting::AUTO_PLAY_SPEED_KEY), 1);
  EXPECT_GT(app.input.dragThreshold, before);
  Page("Option")->StartNextScene("A");
  Run(3);
  EXPECT_EQ(app.input.dragThreshold, before);
}

TEST_F(MenuPagesTest, AVolumeIsWhatItsNumberSays) {
  UtilPlayerPrefs::SetFloat(PlayerSetting::BGM_VOLUME_KEY, 0.034f);  // from a slider without steps
  PlayerSetting::Forget();
  Open("Option");
  CustomSlider& slider = *Part<Option::OptionParameterSetting>().sliBgm;
  // The note counts tenths, so "3" means 0.3. The preference and the music channel must both equal
  // that figure: 0.034 reads as 0 and is stored as 0 once the page is open.
  const auto isSo = [&] {
    const float volume = std::stof(slider.note->Text()) / 10;
    EXPECT_FLOAT_EQ(UtilPlayerPrefs::GetFloat(PlayerSetting::BGM_VOLUME_KEY), volume);
    EXPECT_FLOAT_EQ(AppMgrs::Audio()->sourceBgm->Volume(), volume);
    return volume;
  };
  EXPECT_EQ(isSo(), 0);
  const engine::Box place = slider.node->WorldBounds();
  app.input.PointerDown(0, place.Middle());
  // Small steps to the left check the agreement at each stop, not just at the end.
  for (float x = place.Middle().x; x > place.left; x -= 7) {
    app.input.PointerMove(0, {x, place.Middle().y});
    Run(0.05);
    if (isSo() == 0) break;
  }
  // Looked at before the release, which happens back at the middle.
  EXPECT_EQ(UtilPlayerPrefs::GetFloat(PlayerSetting::BGM_VOLUME_KEY), 0);
  app.input.PointerUp(0, place.Middle());
}

TEST_F(MenuPagesTest, EachSliderSetsItsChannelsAndLetsOneHearThem) {
  Open("Option");
  const auto& sheet = Part<Option::OptionParameterSetting>();
  const auto* audio = AppMgrs::Audio();
  // Cues are joined into one string, so a sample that plays twice fails the comparison too.
  std::string heard;
  app.sound.began.Subscribe(sheet, [&](const std::string& cue) {
    if (cue != GameConfig::Sound::COMMON_DISPLAY_TAP) heard += cue;
  });
  // An empty sample means that letting go must start no cue. The voice comes last so that its
  // sample is still playing after the loop.
  const struct {
    const CustomSlider& slider;
    const char* key;
    std::vector<const AppSoundCuePlayer*> channels;
    const char* sample;
  } cases[] = {
      {*sheet.sliBgm, PlayerSetting::BGM_VOLUME_KEY, {audio->sourceBgm.Get()}, ""},
      {*sheet.sliSe,
       PlayerSetting::SE_VOLUME_KEY,
       {audio->sourceSe.Get(), audio->sourceLoopSe.Get()},
       "se_system_tap_decide"},
      {*sheet.sliVoice, PlayerSetting::VOICE_VOLUME_KEY, {audio->sourceVoice.Get()}, "voice_shirube_001"},
  };
  for (const auto& [slider, key, channels, sample] : cases) {
    SCOPED_TRACE(key);
    const float before = slider.Value();
    heard.clear();
    const Vec2 place = slider.node->WorldBounds().Middle() + Vec2{70, 0};
    app.input.PointerDown(0, place);
    Run(0.1);
    EXPECT_EQ(heard, "") << "the finger is still there";
    app.input.PointerUp(0, place);
    Run(0.5);
    EXPECT_EQ(heard, sample);
    EXPECT_NE(slider.Value(), before);
    EXPECT_EQ(UtilPlayerPrefs::GetFloat(key), slider.Value());
    for (const auto* channel : channels) EXPECT_EQ(channel->Volume(), slider.Value());
  }
  EXPECT_TRUE(audio->sourceVoice->IsPlaying());
  Page("Option")->StartNextScene("A");
  Run(1);
  EXPECT_FALSE(audio->sourceVoice->IsPlaying()) << "it ends with the page";
}

/// It answers when the test wants it to.
struct HelpDesk : GameLibrary::Library {
  HelpDesk() { NetWorkController::Instance()->transport = ServerTransport::Carry; }
  // Keeps a copy of the callback instead of calling it. Answer is set here, so the form has to be
  // asked for before the test may call it.
  void queryXUserIdWithRetry(Success<GameLibrary::Xuid> success, Failure, int) override {
    Answer = [success] { success({"me", "my app"}); };
  }
  Action Answer;
};

TEST_F(MenuPagesTest, AHelpDeskNamesTheAddressOfItsForm) {
  Open("FaqAndContact");
  auto& page = Part<FaqAndContactCanvasController>();
  Tap(*page.contactFormButton);
  EXPECT_TRUE(page.webView) << "the game's own, without one";
  Tap(*page.webViewCloseButton);

  auto made = std::make_unique<HelpDesk>();
  // Moving the pointer leaves the object where it is, so this reference holds until the next
  // library is put in use.
  const HelpDesk& desk = *made;
  GameLibrary::Library::Use(std::move(made));
  // If the page is closed while waiting, the late reply still stores the id but must not open the
  // form. The second round leaves it open and gets the form.
  for (const bool isClosed : {true, false}) {
    Tap(*page.contactFormButton);
    EXPECT_FALSE(page.webView);
    if (isClosed) Tap(*page.webViewCloseButton);
    desk.Answer();
    Run(0.5);
    EXPECT_EQ(GameManager::Instance()->gameLibData->xuid, "me");
    EXPECT_EQ(bool(page.webView), !isClosed);
  }
  GameLibrary::Library::Use(std::make_unique<GameLibrary::Library>());
}

TEST_F(MenuPagesTest, AWebPageLeavesRoomForItsButton) {
  const std::pair<int, float> cases[] = {{1136, 0.1f}, {1280, 0.12f}, {1400, 0.12f}};  // 1:2 counts as tall
  Open("FaqAndContact");
  auto& page = Part<FaqAndContactCanvasController>();
  for (const auto& [height, share] : cases) {
    app.view.SetWindow(640, height);
    Run(0.1);
    page.OnClickQuestionListButton("Btn_2");
    ASSERT_TRUE(page.webView);
    const Node& card = *page.webView->node->GetFirstBelow<TextPage>()->node;
    const float length = card.Size().y;
    Run(0.1);
    EXPECT_EQ(card.Size().y, length) << "whole from the first moment on";
    // Held to show that a second question reuses the same web view.
    const engine::Ref<WebViewObject> first = page.webView;
    page.OnClickQuestionListButton("Btn_3");
    EXPECT_EQ(page.webView, first);
    const engine::Box place = first->node->WorldBounds(), screen = app.view.Bounds();
    EXPECT_EQ(place.top, screen.top);
    // Upwards is positive here, so this is the strip left free below: 1280 * 0.12 = 153.6, rounded
    // down to 153.
    EXPECT_EQ(place.bottom - screen.bottom, std::floor(static_cast<float>(height) * share));
    EXPECT_GE(place.bottom, page.webViewCloseButton->node->WorldBounds().top);

    // The back key closes the web view and leaves the page itself loaded.
    app.input.BackKey();
    Run(1);
    EXPECT_FALSE(page.webView);
    EXPECT_FALSE(page.imgBlind->IsActive());
    EXPECT_EQ(Loaded(), "FaqAndContact");
  }
}

}  // namespace
