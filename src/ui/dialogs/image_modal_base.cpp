#include "ui/dialogs/image_modal_base.h"

#include "ui/system/page_bg_loader.h"

namespace Zeph {

void ImageModalBase::GetPageImage(const std::vector<std::string>& urls) {
  for (const std::string& url : urls) {
    PageData& page = pageDataList.emplace_back();
    page.pageNum = static_cast<int>(&url - urls.data());
    PageBGLoader::Request(url, [modal = Ref<ImageModalBase>(this)](std::shared_ptr<Texture> picture) {
      if (modal) modal->SuccessCB(std::move(picture));
    });
  }
}

/// They come in the order in which they were asked for.
void ImageModalBase::SuccessCB(std::shared_ptr<Texture> picture) {
  const auto page = static_cast<size_t>(nowGetImgNum);
  if (picture && page < pageDataList.size()) pageDataList[page].pageTexture = std::move(picture);
  if (++nowGetImgNum == totalPageNum) InitEnd();
}

void ImageModalBase::OnClick(size_t idx) {
  if (idx >= eventCallback.size()) return;
  const Action action = eventCallback[idx];  // it may add another one
  Run(action);
}

}  // namespace Zeph
