#include "storylibrary/gallery_canvas_controller.h"

#include "data/partners/user_model.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "storylibrary/still_list_canvas_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph::Partner {
namespace {

const Kind<GalleryCanvasController> kind("GalleryCanvasController");

using Model::UserStillListModel::StillUrlType;

StillUrlType ListOf(STILL_CATEGORY category) {
  if (category == STILL_CATEGORY::STORY) return StillUrlType::Story;
  return category == STILL_CATEGORY::PARTNER ? StillUrlType::Member : StillUrlType::Event;
}

}  // namespace

void GalleryCanvasController::Wire(Wires& w) {
  w(btnStory, "btnStory")(btnPartner, "btnPartner")(btnEvent, "btnEvent")(ImgEvent, "ImgEvent");
  w(btnDebug, "btnDebug");
}

void GalleryCanvasController::OnStart() {
  PageBGLoader::ImageRequest("partner", "partner_img_004.jpg", ImgEvent.Get(), false);
  OnTap(*btnStory, *this, [this] { OpenList(STILL_CATEGORY::STORY); });
  OnTap(*btnPartner, *this, [this] { OpenList(STILL_CATEGORY::PARTNER); });
  OnTap(*btnEvent, *this, [this] { OpenList(STILL_CATEGORY::EVENT); });
  btnDebug->node->SetActive(GetArgs<Args>().isDeveloper);
  OnTap(*btnDebug, *this, [this] {
    isDebug = !isDebug;
    btnDebug->SetStyle(isDebug ? "sign-on" : "sign");
  });
}

/// Asks for the player's stills before it opens the list. After a failure the player stays here.
void GalleryCanvasController::OpenList(STILL_CATEGORY category) {
  Model::UserModel::GetStillList(ListOf(category), [page = Ref(this), category] {
    if (!page) return;
    StillListSceneArgs wanted;
    wanted.category = category;
    wanted.debugFlg = page->isDebug;
    page->GoTo<StillListCanvasController>(wanted);
  });
}

}  // namespace Zeph::Partner
