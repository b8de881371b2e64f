/*
 * Loads the pictures of all pages before the dialog appears, then turns through them. GetPageImage
 * starts the requests, SuccessCB counts the answers, and the last one asks DialogManager to let
 * the dialog appear; Appear then shows the page. Turning out of the range runs the end callback.
 */
#include "ui/dialogs/image_modal_base.h"

#include <utility>

#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph {

void ImageModalBase::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(displayImage, "displayImage").Set(tapSeconds, "tapSeconds");
}

bool ImageModalBase::GetPageImage(std::vector<std::string> urls, Action endCB) {
  pageUrls = std::move(urls);
  endCallback = std::move(endCB);
  for (const std::string& url : pageUrls) {
    // Pages A, B, A give two entries and two requests, so the count in SuccessCB has to reach 2,
    // not 3.
    if (!pictures.emplace(url, nullptr).second) continue;
    const auto show = [this, url](std::shared_ptr<Texture> picture) { SuccessCB(url, std::move(picture)); };
    PageBGLoader::Request(url, WhileThere(*this, show));
  }
  return !pageUrls.empty();
}

void ImageModalBase::SuccessCB(const std::string& url, std::shared_ptr<Texture> picture) {
  pictures[url] = std::move(picture);
  if (++nowGetImgNum == pictures.size()) DialogManager::Instance()->Appear(this, true);
}

void ImageModalBase::Appear() {
  BaseDialogContent::Appear();
  SetPageView();
}

void ImageModalBase::SetPageView() { displayImage->SetTexture(pictures[pageUrls[nowPage]]); }

void ImageModalBase::TurnTo(int page) {
  // Page -1, from turning back on the first page, ends the dialog as well; nowPage stays.
  if (page < 0 || page >= static_cast<int>(pageUrls.size())) return End();
  nowPage = page;
  SetPageView();
}

void ImageModalBase::OnPush(Button& button, Action action) {
  OnEveryTap(button, *this, [this, action = std::move(action)] {
    if (!CanTap || GameTime() < openFrom) return;
    openFrom = GameTime() + tapSeconds;
    action();
  });
}

}  // namespace Zeph
