/*
 * Tries the name panel against a database file: a name is typed in a dialog, appears on the panel,
 * and is stored after the decision and a confirmation. Write does the first half and Keep the
 * second, so tests that call Write alone look at the shown text. Await stands where the picture of
 * the place or the fade takes time.
 */
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/text_input.h"
#include "localserver/local_database.h"
#include "menu/player_info_canvas_controller.h"
#include "menu/player_info_comment_dialog.h"
#include "menu/player_name_input.h"
#include "tests/menu/menu_fixture.h"
#include "ui/dialogs/confirmation_dialog.h"
#include "ui/input/input_field_controller.h"
#include "ui/system/page_fade.h"

using namespace Zeph;
using PlayerInfo::PlayerInfoCommentDialog;
using PlayerInfo::PlayerInfoEndDialog;

namespace {

class PlayerNameTest : public MenuFixture {
 protected:
  // The database must be in place and hold the name before the game starts, so that the page finds
  // it. The panel is taken once the fade is over.
  PlayerNameTest() {
    LocalDatabase::Place(app.package, "played", home.path / "data");
    Do("UPDATE user_status SET s_name = '澪'");
    StartGame(app, "PlayerInfo");
    Await([this] { return Page("PlayerInfo") && !Page("PlayerInfo")->IsFade(); });
    panel = Part<Profile::PlayerNameInput>();
  }

  void Do(const std::string& sql) { LocalDatabase(home.path / "data").ExecuteNonQuery(sql, {}); }

  /// Writes it in place of the name and says that it is right.
  void Write(const std::string& name) {
    Tap(*panel->btnName);
    auto& dialog = Current<PlayerInfoCommentDialog>();
    // Cleared first so that the field holds just the new name.
    dialog.inputController->ClearInputText();
    app.input.Text(name);
    Frames(1);
    Tap(*dialog.positiveButton);
  }
  void Keep() {
    Tap(*panel->btnDecision);
    Tap(*Current<ConfirmationDialog>().btnPositive);
  }
  std::string Shown() const { return panel->txtName->Text(); }

  engine::Ref<Profile::PlayerNameInput> panel;
};

TEST_F(PlayerNameTest, AppearsWithItsPlaceAndTheName) {
  Page("PlayerInfo")->StartNextScene("A");
  Run(1);
  Page("A")->StartNextScene("PlayerInfo");
  const auto* cover = app.scenes.FindFirst<System::PageFade>(true);
  // The first moment the cover is not opaque: picture and name must be there by then.
  Await([&] { return Page("PlayerInfo") && cover->FadeAlpha() < 1; });
  panel = Part<Profile::PlayerNameInput>();
  EXPECT_TRUE(panel->bgImage->GetTexture());
  EXPECT_EQ(Shown(), "澪");
}

TEST_F(PlayerNameTest, StaysAsItWasWrittenWhenThePlaceComesLater) {
  engine::Node& sheet = *app.templates.Instantiate("PlayerInfo/PlayerInput", Page("PlayerInfo")->node);
  panel = sheet.Get<Profile::PlayerNameInput>();
  EXPECT_EQ(Shown(), "澪");
  EXPECT_FALSE(panel->bgImage->GetTexture());
  // Written before the picture has arrived, which must not bring the stored name back.
  panel->txtName->SetText("水緒");
  Await([this] { return panel->bgImage->GetTexture() != nullptr; });
  EXPECT_EQ(Shown(), "水緒");
}

TEST_F(PlayerNameTest, SixUnitsOfWholeCharacters) {
  // The limit counts UTF-16 units. Five kana and 𠮷 make 7, so that character goes as a whole. A
  // kana with its combining mark takes two, so three of four fit. Blanks at the ends go, those
  // inside stay.
  const std::pair<const char*, const char*> cases[] = {
      {"あいうえおかき", "あいうえおか"},
      {"あいうえお𠮷", "あいうえお"},  // 𠮷 takes two
      {"か\u3099き\u3099く\u3099け\u3099", "か\u3099き\u3099く\u3099"},
      {"\u3000 水 緒 \u3000", "水 緒"},
      {"<b>", "<b>"},
      {"㊗", "㊗"},
  };
  for (const auto& [typed, name] : cases) {
    Write(typed);
    EXPECT_EQ(Shown(), name) << typed;
    EXPECT_FALSE(DialogManager::Instance()->IsShow()) << typed;
  }
}

TEST_F(PlayerNameTest, WhatIsNoNameLeavesTheFormerOne) {
  for (const char* typed : {"", " \u3000 ", "みお🌙", "水❤\ufe0f"}) {
    Write(typed);
    ASSERT_TRUE(Dialog()) << typed;
    EXPECT_EQ(Dialog()->Title->Text(), "入力エラー");
    Answer(1);
    EXPECT_EQ(Shown(), "澪") << typed;
    EXPECT_FALSE(DialogManager::Instance()->IsShow()) << typed;
  }
}

TEST_F(PlayerNameTest, AnotherOneIsNeverTheSame) {
  // One draw could differ by luck, so it is repeated.
  for (int i = 0; i < 60; ++i) {
    const std::string before = Shown();
    Tap(*panel->btnRandom);
    ASSERT_NE(Shown(), before);
  }
}

TEST_F(PlayerNameTest, IsKeptAsItWasWritten) {
  // A single quote would end an SQL string if pasted into the statement.
  Write("'<b>\"");
  Keep();
  EXPECT_EQ(Current<PlayerInfoEndDialog>().message->Text(), "主人公名を変更しました");
  Tap(*Current<PlayerInfoEndDialog>().buttonOK);
  EXPECT_EQ(Shown(), "'<b>\"");
  panel->Initialize();
  EXPECT_EQ(Shown(), "'<b>\"");
}

TEST_F(PlayerNameTest, OneThatCannotBeStoredIsNotShownAsIfItWere) {
  // RAISE(ABORT) makes the update fail, so the panel must go back to 澪. Once the trigger is
  // dropped, the same page stores the name.
  Do("CREATE TRIGGER full BEFORE UPDATE ON user_status BEGIN SELECT RAISE(ABORT, 'no room'); END");
  Write("水緒");
  Keep();
  ASSERT_TRUE(Dialog());
  EXPECT_EQ(Dialog()->Msg->Text(), "名前を書きとめられませんでした");
  EXPECT_EQ(Shown(), "澪");
  EXPECT_EQ(TakeLog().size(), 1u);
  Answer(1);
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_EQ(Loaded(), "PlayerInfo");

  Do("DROP TRIGGER full");
  Write("水緒");
  Keep();
  EXPECT_EQ(Current<PlayerInfoEndDialog>().title->Text(), "変更完了");
}

}  // namespace
