/*
 * Shows a partner's whole body and a back button that hides itself. OnStart takes the card and the
 * data to hand back from the page's arguments, shows the picture and starts the button's routine.
 * OnUpdate starts that routine anew whenever the touch ends, so the button's visibility is
 * governed in one place, ShowZoomButton.
 */
#include "closed/partner/char_detail_zoom_canvas_controller.h"

#include "data/packs.h"
#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/char_detail_zoom_scaler.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Partner {
namespace {

const Kind<CharDetailZoomCanvasController> kind("CharDetailZoomCanvasController");

// In seconds: the button is gone three seconds after the last touch ended.
constexpr double stays = 2, fades = 1;

}  // namespace

void CharDetailZoomCanvasController::Wire(Wires& w) {
  w(btnZoom, "btnZoom")(btnChara, "btnChara")(imgChara, "imgChara");
}

/// Opened first, by a developer, it shows the player's first card.
std::any CharDetailZoomCanvasController::PreSetArgs() {
  const auto card = User().user_member.At(0);
  // A player without cards gets an empty row, and OnStart then shows no picture.
  return Args{{}, card ? Model::Member::GetMasterMember(*card) : nullptr};
}

// The setting belongs to the whole app, so DestroyPage has to take it back for the other pages.
void CharDetailZoomCanvasController::OnAwake() { App::Get().input.isMultiTouch = true; }

void CharDetailZoomCanvasController::DestroyPage() { App::Get().input.isMultiTouch = false; }

void CharDetailZoomCanvasController::OnStart() {
  const auto given = GetArgs<Args>();
  SetPrevArgs(given.returnData);
  App::Get().scenes.size.Subscribe(*this, [this](Vec2) { btnChara->Resize(btnChara->node->Size()); });
  if (given.mstMember) {
    const Model::MemberImage& pictures = Model::Member::GetImageData(given.mstMember->member_id);
    imgChara->Show(pictures.imgPath, pictures.GetWholeBodyPath());
  }
  OnTap(*btnZoom, *this, [this] { StartPrevScene(args); });
  StartRoutine(zoomButton, ShowZoomButton());
}

void CharDetailZoomCanvasController::OnUpdate() {
  const bool wasTouched = isTouched;
  isTouched = App::Get().input.IsPointerDown();
  // Passes only in the frame in which the touch ends, when the pointer was down the frame before
  // and is up now.
  if (!wasTouched || isTouched) return;
  zoomButton.Stop();
  StartRoutine(zoomButton, ShowZoomButton());
}

Routine CharDetailZoomCanvasController::ShowZoomButton() {
  Group& group = btnZoom->node->GetOrAdd<Group>();
  // Stopping the routine doesn't stop a fade it has begun. Without this the old one would go on
  // lowering the alpha set below.
  App::Get().tweens.Cancel(group);
  group.SetAlpha(1);
  btnZoom->node->SetActive(true);
  co_await Seconds(stays);
  App::Get().tweens.Alpha(group, 0, fades);
  co_await Seconds(fades);
  // At alpha 0 the button would be unseen but still active.
  btnZoom->node->SetActive(false);
}

}  // namespace Zeph::Partner
