/*
 * Opens the zoom page from page A, touches it and leaves it again. The way back fades some time
 * after a touch, returns with the next one and has to hand page A its old arguments.
 */
#include "closed/partner/char_detail_zoom_canvas_controller.h"

#include "data/master_data_pack.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/input/char_detail_zoom_scaler.h"
#include "ui/lists/row_picture.h"

using namespace Zeph;
using Partner::CharDetailZoomCanvasController;

namespace {

class CharDetailZoom : public GameAtPage {
 protected:
  CharDetailZoomCanvasController& Come(std::any args) {
    Page("A")->StartNextScene("CharDetailZoom", std::move(args));
    Run(1);
    // The cast to a reference throws if another page is there.
    return dynamic_cast<CharDetailZoomCanvasController&>(*Page("CharDetailZoom"));
  }
};

TEST_F(CharDetailZoom, TheWayBackIsThereAfterEachTouchAndLeadsToWhatThePageBeforeWas) {
  const auto card = GameManager::Instance()->master->m_member.At(0);
  auto& page = Come(CharDetailZoomCanvasController::Args{std::string("as it was"), card});
  EXPECT_TRUE(page.imgChara->node->Get<Image>()->GetSprite());
  const Node& back = *page.btnZoom->node;
  app.input.PointerDown(0, {});
  Frames(1);
  app.input.PointerUp(0, {});
  // With the second spent in Come, more than 2.7 seconds have passed since the page was opened,
  // but only 1.7 since the touch.
  Run(1.7);
  EXPECT_EQ(back.Get<Group>()->Alpha(), 1) << "each touch counts anew";
  // Now 3.2 seconds after the touch, the button is gone.
  Run(1.5);
  EXPECT_FALSE(back.IsActive());

  // Two fingers: the picture follows them.
  app.input.PointerDown(1, {-100, 0});
  app.input.PointerDown(2, {100, 0});
  Frames(1);
  // The fingers go from 200 apart to 400, which doubles the scale.
  app.input.PointerMove(2, {300, 0});
  Frames(2);
  EXPECT_FLOAT_EQ(page.btnChara->Scale(), 2);
  EXPECT_FALSE(back.IsActive());
  app.input.PointerUp(1, {-100, 0});
  app.input.PointerUp(2, {300, 0});
  Frames(2);
  // The button stayed away during the pinch and returns once both fingers are up.
  EXPECT_TRUE(back.IsActive());

  page.btnZoom->clicked.Emit();
  Run(1);
  EXPECT_EQ(Page("A")->GetArgs<std::string>(), "as it was");
  EXPECT_FALSE(app.input.isMultiTouch);
}

TEST_F(CharDetailZoom, WithoutACardOneCanStillLeave) {
  auto& page = Come({});
  EXPECT_FALSE(page.IsFade());
  EXPECT_TRUE(page.btnZoom->node->IsActive());
}

}  // namespace
