/*
 * Checks the carousel of the loading display: when it turns by itself, which voices it starts, and
 * which pages the tables give it. The fixture creates it, listens for sounds and calls Init; each
 * test then sets charaIds and calls CheckCache, after which the pages can be counted. Place puts
 * arrows and dots into one short text.
 */
#include "closed/startup/loading_object_controller.h"
#include "closed/startup/loading_scroll_content.h"
#include "data/master_data_pack.h"
#include "engine/scene/input.h"
#include "engine/scene/template.h"
#include "engine/sound/sound.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/lists/page_indicator.h"

using namespace Zeph;
using System::LoadingObjectController;

namespace {

class LoadingObjectTest : public GameAtPage {
 protected:
  LoadingObjectTest() {
    // Subscribed before Init, so no cue is missed. The prefix has 14 signs and a separator
    // follows, so the name starts at 15: in system_vo_load_toki_h4 the ending is found at 19, and
    // 19 - 15 = 4 signs give "toki".
    app.sound.began.Subscribe(*carousel, [this](const std::string& cue) {
      if (cue.starts_with("system_vo_load")) spoken += cue.substr(15, cue.find("_h4") - 15) + " ";
    });
    carousel->Init(Access::LoaderType::NORMAL);
  }

  void Tap(const Button& button) {
    const Vec2 middle = button.node->WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    app.input.PointerUp(0, middle);
    // One frame only, so taps in a row follow each other closely.
    Frames(1);
  }
  int PageCount() const { return carousel->scrollSnap->PageCount(); }
  /// "<.*.>": whether one can go back, the dots, whether one can go on.
  std::string Place() const {
    std::string place = carousel->btnLeft->node->IsActive() ? "<" : "";
    for (const auto& dot : carousel->pager->toggles) place += dot->IsOn() ? '*' : '.';
    return place + (carousel->btnRight->node->IsActive() ? ">" : "");
  }

  // Initialised here because the constructor's body already uses it.
  Ref<LoadingObjectController> carousel =
      app.templates.Instantiate("devtools/LoadingObject")->Get<LoadingObjectController>();
  std::string spoken;
};

TEST_F(LoadingObjectTest, TurnsByItselfUntilThePlayerDoes) {
  carousel->charaIds = {1};  // nobody
  carousel->CheckCache();
  Run(1);
  // An id that belongs to nobody still leaves three pages to turn.
  ASSERT_EQ(PageCount(), 3);
  EXPECT_EQ(Place(), "*..>");
  EXPECT_EQ(spoken, "shirube ");
  Run(8);
  EXPECT_EQ(Place(), "<.*.>");
  EXPECT_EQ(spoken, "shirube toki ");

  // From the middle page this goes to the first, the second and the third. The 20 seconds after it
  // would be enough for further turns, as 8 were before, so standing still shows that the player
  // has taken over.
  Tap(*carousel->btnLeft);
  Tap(*carousel->btnRight);
  Tap(*carousel->btnRight);
  Run(20);
  EXPECT_EQ(Place(), "<..*");
  Tap(*carousel->btnLeft);
  Run(20);
  EXPECT_EQ(Place(), "<.*.>");
  // Only the end is compared: the third page's voice and then the second's, whatever the quick
  // taps started in between.
  EXPECT_TRUE(spoken.ends_with("fuki toki ")) << spoken;
}

TEST_F(LoadingObjectTest, ShowsThePartnersOfTheTables) {
  MasterDataPack& master = *GameManager::Instance()->master;
  m_Member member;
  // The id in charaIds is a member's. From member 7, chara_id 1 leads to the description and cv_id
  // 1 to the name after "CV.".
  member.member_id = 7;
  member.ip_id = member.chara_id = member.cv_id = 1;
  master.m_member = {member};
  m_Asset_Chara chara;
  chara.chara_id = 1;
  chara.about = "灯台守。";
  master.m_asset_chara = {chara};
  m_Asset_Cv cv;
  cv.cv_id = 1;
  cv.name = "霧笛";
  master.m_asset_cv = {cv};
  carousel->charaIds = {7};
  carousel->CheckCache();
  Run(1);
  ASSERT_EQ(PageCount(), 1);
  const auto* page = carousel->scrollSnap->Content()->GetBelow<System::LoadingScrollContent>().front();
  EXPECT_EQ(page->descriptionText->Text(), "灯台守。");
  EXPECT_EQ(page->nameText->Text(), "CV.霧笛");
  // A single page has a dot but no arrow to either side.
  EXPECT_EQ(Place(), "*");
  EXPECT_EQ(spoken, "");
}

TEST_F(LoadingObjectTest, WithoutPartnersOrTablesItStaysEmpty) {
  carousel->CheckCache();
  Run(1);
  EXPECT_EQ(PageCount(), 0);
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  // With no ids the carousel stays empty in silence; an id asked of an empty member table brings
  // up a dialog as well.
  GameManager::Instance()->master->m_member = Rows<m_Member>();
  carousel->charaIds = {7};
  carousel->CheckCache();
  Run(1);
  EXPECT_EQ(PageCount(), 0);
  EXPECT_TRUE(DialogManager::Instance()->IsShow());
}

}  // namespace
