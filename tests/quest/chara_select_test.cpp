/*
 * Drives the page on which a partner is chosen, inside a running game, in the ways it can be
 * entered: tutorial, main quest, change of partner and library. The tests first change the master
 * and user data, then enter through Come, emit button clicks and let game time pass, and finally
 * look at widgets, the current dialog and the name of the loaded page. Dialogs are reached through
 * the shared DialogManager, so one that is still open has to be answered or dismissed before the
 * next step.
 */
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "localserver/local_database.h"
#include "quest/chara_select_role.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "quest/still_dialog.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/member_figure.h"
#include "ui/system/footer.h"

using namespace Zeph;
using namespace Zeph::Quest;
using namespace Zeph::Quest::CharaSelect;

namespace {

class CharaSelectPage : public GameAtPage {
 protected:
  // Always enters from page A, which is therefore where leaving leads back to. Data that the page
  // should find on arrival must be changed before this call.
  void Come(CharaSelectCanvasController::Args args) {
    Page("A")->GoTo<CharaSelectCanvasController>(std::move(args));
    Run(4);
  }
  // Waits longer than the one second in which the page ignores further taps, so that two Taps in a
  // row both count. Use Touch where that pause itself is tested.
  void Tap(const char* button) {
    Touch(button);
    Run(1.1);
  }
  // Emits the click without asking whether the button is active or enabled, so a test must check
  // separately that a button is hidden.
  void Touch(const char* button) {
    Page("QuestCharaSelect")->node->FindBelow(button)->Get<Button>()->clicked.Emit();
  }
  /// "OK" to whatever is asked.
  void Confirm() {
    // Needs an open SimpleDialog, as the cast checks nothing and the pointer is used at once. The
    // tests pass 1 to agree and 0 to decline.
    static_cast<SimpleDialog*>(DialogManager::Instance()->Current())->OnClick(1);
    Run(0.5);
  }
  // Gives an empty text when no dialog is open, which lets a test state that nothing was asked.
  std::string Question() {
    const auto* dialog = static_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    return dialog ? dialog->Title->Text() : "";
  }
  std::string Message() {
    const auto* dialog = static_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    return dialog ? dialog->Msg->Text() : "";
  }
  void FinishTutorial(bool isFinished) {
    GameManager::Instance()->user->user_status = {{.finish_flg = isFinished ? 1 : 0}};
  }
};

TEST_F(CharaSelectPage, TheTutorialHearsWhoWasChosenAndGoesOnByItself) {
  FinishTutorial(false);
  int chosen = 0;
  // Appending a digit per call shows repeated calls as well as the partner: being told of partner
  // 2 twice would give 22 instead of 2.
  Come({.onChosen = [&](MainMemberId partner) { chosen = chosen * 10 + static_cast<int>(partner); }});
  EXPECT_FALSE(Page("QuestCharaSelect")->node->FindBelow("btnClearRoot")->IsActive());
  EXPECT_FALSE(Page("QuestCharaSelect")->node->FindBelow("btnBack")->IsActive());
  Tap("btnNext");
  Tap("btnSelect");
  Confirm();
  // The choice has been confirmed by now, so this further tap must neither ask again nor reach the
  // callback a second time.
  Tap("btnSelect");
  EXPECT_EQ(Question(), "") << "once is enough";
  EXPECT_EQ(chosen, 2);
}

TEST_F(CharaSelectPage, ATapOnOneOfTheFiveQuietsThemAllForASecond) {
  FinishTutorial(true);
  Come({.type = CharaSelectType::MEMORY});
  const char* five[] = {"btnVoice", "btnNext", "btnPrev", "btnClearRoot", "btnSelect"};
  for (const char* first : {"btnVoice", "btnNext"}) {
    const auto face = Part("imgNext").Get<engine::Image>()->GetSprite();
    Touch(first);
    Run(0.9);
    const auto after = Part("imgNext").Get<engine::Image>()->GetSprite();
    // The portrait of the next partner tells whether the page moved: the voice leaves it as it
    // was, while btnNext replaces it.
    EXPECT_EQ(face == after, first == five[0]);
    // At 0.9 seconds the pause still holds, so none of the five may open a dialog or turn the
    // page.
    for (const char* button : five) Touch(button);
    Run(0.05);
    EXPECT_EQ(DialogManager::Instance()->Current(), nullptr);
    EXPECT_EQ(Part("imgNext").Get<engine::Image>()->GetSprite(), after);
    // Now 0.9 + 0.05 + 0.1 = 1.05 seconds have passed since the first touch. The ignored touches
    // must not have started a new pause, or btnNext in the second round would do nothing and its
    // portrait check would fail.
    Run(0.1);
  }
  Touch("btnClearRoot");
  Run(0.5);
  EXPECT_NE(DialogManager::Instance()->Current(), nullptr) << "and then they answer again";
}

TEST_F(CharaSelectPage, WhoWasLeftStandsBesideTheNextOneWithoutAnEmptyFrame) {
  FinishTutorial(false);
  Come({.onChosen = [](MainMemberId) {}});
  const Node* page = Page("QuestCharaSelect")->node;
  const auto* face = page->FindBelow("imgPrev")->Get<engine::Image>();
  const auto before = face->GetSprite();
  page->FindBelow("btnNext")->Get<Button>()->clicked.Emit();
  // Looks after every single frame, since a gap of one frame would be over by the end of a longer
  // Run. The click above is emitted without waiting for the same reason.
  for (int frame = 0; frame < 60; ++frame) {
    Frames(1);
    ASSERT_TRUE(face->GetSprite()) << "in frame " << frame;
  }
  EXPECT_NE(face->GetSprite(), before);
  // With partner 1 in front, 3 is the previous and 2 the next. One step on, 1 is the previous and
  // 3 the next, so the picture that was on the left is now on the right.
  EXPECT_EQ(Part("imgNext").Get<engine::Image>()->GetSprite()->name, before->name) << "there are three of them";
  EXPECT_TRUE(Part("indicator").Get<PageIndicator>()->toggles.at(1)->IsOn());
}

TEST_F(CharaSelectPage, WithoutAStoryThePlayerIsToldAndStays) {
  FinishTutorial(true);
  // Without stages there is nothing to play after the choice, which is the failure this test
  // needs.
  GameManager::Instance()->master->m_quest_stage = {};
  Come({.type = CharaSelectType::CHARA_CHANGE});
  EXPECT_EQ(Question(), "メインストーリー変更");
  // Declines the question that the page asks on arrival. The page stays open, and the partner can
  // then be chosen with btnSelect.
  static_cast<SimpleDialog*>(DialogManager::Instance()->Current())->OnClick(0);
  Run(1);
  Tap("btnSelect");
  Confirm();
  Run(1);
  EXPECT_TRUE(Message().starts_with("このストーリーは")) << Message();
  EXPECT_EQ(Loaded(), "QuestCharaSelect");
  EXPECT_FALSE(Page("QuestCharaSelect")->node->FindBelow("btnBlock")->IsActive()) << "he can choose again";
}

TEST_F(CharaSelectPage, AChoiceThatCannotBeStoredIsToldAndCanBeMadeAgain) {
  FinishTutorial(true);
  Come({.type = CharaSelectType::MAIN_QUEST});
  const auto save = LocalDatabase::Open();
  // The trigger makes SQLite abort any update of this table, so the page meets a real write error.
  // It is part of the database and not of this connection, hence it has to be dropped before the
  // second attempt can succeed.
  save->ExecuteNonQuery(
      "CREATE TRIGGER full BEFORE UPDATE ON user_quest_main BEGIN SELECT RAISE(ABORT, 'no room'); END", {});
  Tap("btnNext");
  Tap("btnSelect");
  Confirm();
  Run(1);
  EXPECT_TRUE(Message().starts_with("セーブデータを読み書きできませんでした")) << Message();
  EXPECT_EQ(TakeLog().size(), 1u);
  // Closes the error message, not a question about the partner. Without it the next btnSelect
  // would come while a dialog is still open.
  Confirm();
  Run(1);
  EXPECT_EQ(Loaded(), "QuestCharaSelect");
  save->ExecuteNonQuery("DROP TRIGGER full", {});
  Tap("btnSelect");
  Confirm();
  Run(3);
  EXPECT_EQ(Loaded(), "Novel");
}

TEST_F(CharaSelectPage, EachEndingThatHeHasGivenAppearsInItsPlace) {
  FinishTutorial(true);
  Come({.type = CharaSelectType::MEMORY});
  EXPECT_TRUE(Part("imgChara").Get<Model::MemberFigure>()->IsSomebody());
  const struct {
    User_Quest_Main way;
    const char* shown;
  } cases[] = {
      {{.main_member_id = 1, .clear_happy_flg = 1, .clear_bad_flg = 1}, "109053 closed 109055 "},
      {{.main_member_id = 1, .clear_happy_flg = 1, .clear_normal_flg = 1, .clear_bad_flg = 1},
       "109053 109054 109055 "},
  };
  for (const auto& [way, shown] : cases) {
    // The flags change while the page stays open, so the endings have to be read when the dialog
    // is opened, not when the page is entered.
    GameManager::Instance()->user->user_quest_main = {way};
    Tap("btnClearRoot");
    std::string seen;
    for (const auto& picture : static_cast<StillDialog*>(DialogManager::Instance()->Current())->imgThumbnail) {
      const auto* image = picture->node->Get<engine::Image>();
      // A thumbnail counts as closed when its parent node is inactive. Otherwise the folder that
      // holds its sprite names the ending, so happy and bad without normal read as 109053, closed,
      // 109055.
      seen += picture->node->Parent()->IsActive()
                  ? std::filesystem::path(image->GetSprite()->name).parent_path().filename().string() + " "
                  : "closed ";
    }
    EXPECT_EQ(seen, shown);
    DialogManager::Instance()->DismissAll();
    Run(1);
  }
}

TEST_F(CharaSelectPage, InTheLibraryHisStoryIsReadAgainOrWhyNotIsSaid) {
  FinishTutorial(true);
  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
  const int first = master.m_quest_main.Find(&m_Quest_Main::main_member_id, 1)->quest_id;
  user.user_quest = {};
  Come({.type = CharaSelectType::MEMORY});
  EXPECT_TRUE(app.scenes.FindFirst<System::Footer>(true)->visible.Get());
  EXPECT_FALSE(Part("btnBack").IsActive()) << "the title has one";
  // Looked up afresh at each call, so that no figure is held across a change of partner.
  const auto figure = [this] { return Part("imgChara").GetFirstBelow<LayeredFigure>(); };
  const auto light = [&] {
    const Color color = figure()->GetColor();
    return color.r + color.g + color.b;
  };
  const float usual = light();
  Tap("btnSelect");
  EXPECT_EQ(Message(), "メインストーリーを進めることで\n物語を読み返すことができます");
  DialogManager::Instance()->DismissAll();
  Run(1);
  // Partner 1 now depends on 3 and 2, of whom just 3 has been finished. Going to 3 and back to 1
  // shows first an open partner and then a locked one.
  master.m_main_member_relation = {{1, 3}, {1, 2}};
  user.user_quest_main = {{.main_member_id = 3, .clear_num = 1}};
  Tap("btnPrev");
  EXPECT_EQ(figure()->Face(), "smile") << "his story was read";
  EXPECT_EQ(light(), usual);
  Tap("btnNext");
  EXPECT_EQ(figure()->Face(), "Base");
  Tap("btnSelect");
  // The conditions are listed in the order of the relation table, 3 before 2, each with its own
  // state.
  EXPECT_NE(Message().find("\n\n蕗編(クリア済)\n刻編(未クリア)"), std::string::npos) << Message();
  DialogManager::Instance()->DismissAll();
  Run(1);
  const auto endings = [this] { return Page("QuestCharaSelect")->node->FindBelow("btnClearRoot")->Get<Button>(); };
  EXPECT_EQ(endings()->Style(), "tool-locked");
  EXPECT_EQ(Part("btnSelect").Get<Button>()->Style(), "primary-locked");
  EXPECT_NE(Part("backGround").Get<engine::Image>()->GetColor(), engine::White) << "he stands in the dark";
  EXPECT_LT(light(), 0.8f * usual) << "and is dark himself";
  Tap("btnClearRoot");
  EXPECT_NE(Message().find("刻編(未クリア)"), std::string::npos) << "nor are his endings seen";
  DialogManager::Instance()->DismissAll();
  Run(1);
  // The relations are still unmet, but his first quest now counts as read, and that alone lets
  // btnSelect open the chapters.
  user.user_quest = {{first, 1}};
  Tap("btnSelect");
  EXPECT_EQ(Loaded(), "QuestMainStoryChapter") << "what he has read stays his";
}

TEST_F(CharaSelectPage, NobodyToChooseIsStillAPageThatOneCanLeave) {
  FinishTutorial(true);
  // With no partners there is no figure or portrait to fill. The page must still finish its fade
  // and answer btnBack.
  GameManager::Instance()->master->m_main_member = {};
  Come({.type = CharaSelectType::MEMORY});
  ASSERT_TRUE(Page("QuestCharaSelect"));
  EXPECT_FALSE(Page("QuestCharaSelect")->IsFade());
  Tap("btnBack");
  Run(1);
  EXPECT_EQ(Loaded(), "A");
}

}  // namespace
