/*
 * Offers three groups of stills and opens the list for the one tapped. OnStart loads the event
 * picture and connects the taps, each of which ends in OpenList except for events while there are
 * none. OpenList requests the stills of its category and moves on from the callback, taking
 * isDebug along in the arguments. The debug button just flips that flag, so it shows its effect in
 * the next list.
 */
#include "storylibrary/gallery_canvas_controller.h"

#include "data/partners/user_model.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "storylibrary/still_list_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph::Partner {
namespace {

const Kind<GalleryCanvasController> kind("GalleryCanvasController");

}  // namespace

void GalleryCanvasController::Wire(Wires& w) {
  w(btnStory, "btnStory")(btnPartner, "btnPartner")(btnEvent, "btnEvent")(ImgEvent, "ImgEvent");
  w(eventClosed, "eventClosed")(btnDebug, "btnDebug");
}

std::any GalleryCanvasController::PreSetArgs() {
  SaveCacheFile(true);
  return {};
}

void GalleryCanvasController::OnStart() {
  PageBGLoader::ImageRequest("partner", "partner_img_004.jpg", ImgEvent.Get(), false);
  OnTap(*btnStory, *this, [this] { OpenList(STILL_CATEGORY::STORY); });
  OnTap(*btnPartner, *this, [this] { OpenList(STILL_CATEGORY::PARTNER); });
  const bool hasEvents = !FindStills(STILL_CATEGORY::EVENT, {}).empty();
  eventClosed->SetActive(!hasEvents);
  // The button stays tappable without event stills and then explains itself in a dialog. hasEvents
  // is captured by value: it holds what was found when the page started.
  OnTap(*btnEvent, *this, [this, hasEvents] {
    if (hasEvents) return OpenList(STILL_CATEGORY::EVENT);
    CommonDialog::Closed("イベント", "イベントのスチルは\nまだありません");
  });
  btnDebug->node->SetActive(IsCacheFile());
  OnTap(*btnDebug, *this, [this] {
    isDebug = !isDebug;
    btnDebug->SetStyle(isDebug ? "sign-on" : "sign");
  });
}

/// Asks for the player's stills before it opens the list. After a failure the player stays here.
void GalleryCanvasController::OpenList(STILL_CATEGORY category) {
  // Built before the request and run by its answer, so isDebug is read at that moment and not at
  // the tap.
  const auto open = WhileThere(*this, [this, category] {
    StillListSceneArgs wanted;
    wanted.category = category;
    wanted.debugFlg = isDebug;
    GoTo<StillListCanvasController>(wanted);
  });
  Model::UserModel::GetStillList(ListOf(category), open);
}

}  // namespace Zeph::Partner
