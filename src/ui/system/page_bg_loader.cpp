#include "ui/system/page_bg_loader.h"

#include "engine/base/object.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "net/cache/util_file.h"
#include "net/connect_container.h"

namespace Zeph {
namespace {

/// Every picture that is still coming holds it.
const auto coming = std::make_shared<int>();

void Put(RawImage& image, std::shared_ptr<Texture> texture) { image.SetTexture(std::move(texture)); }
void Put(Image& image, std::shared_ptr<Texture> texture) { image.SetSprite(WholeSprite(std::move(texture))); }

template <class Widget>
PageBGLoader::Callback ShowIn(Widget* image, bool isSetNativeSize) {
  return [image = Ref<Widget>(image), isSetNativeSize](std::shared_ptr<Texture> texture) {
    if (!image || !texture) return;
    Put(*image, std::move(texture));
    image->SetColor(White);
    if (isSetNativeSize) image->SetNativeSize();
  };
}

}  // namespace

bool PageBGLoader::IsFileExists(const std::string& fullPath) { return UtilFile::IsCacheFile(fullPath); }
bool PageBGLoader::IsBusy() { return coming.use_count() > 1; }

void PageBGLoader::Request(const std::string& fullPath, Callback callback) {
  ConnectContainer request(fullPath);
  request.successCallBack = [callback = std::move(callback), held = coming](const Answer& answer) {
    callback(AnswerAs<std::shared_ptr<Texture>>(answer));
  };
  GameManager::Instance()->DownloadRequest(std::move(request), Access::Download::IMAGE, IsFileExists(fullPath));
}

void PageBGLoader::BGRequest(const std::string& path, RawImage* image, bool isSetNativeSize) {
  BGRequest(path, ShowIn(image, isSetNativeSize));
}
void PageBGLoader::ImageRequest(const std::string& folder, const std::string& path, RawImage* image,
                                bool isSetNativeSize) {
  ImageRequest(folder, path, ShowIn(image, isSetNativeSize));
}
void PageBGLoader::ImageRequest(const std::string& folder, const std::string& path, Image* image,
                                bool isSetNativeSize) {
  ImageRequest(folder, path, ShowIn(image, isSetNativeSize));
}

}  // namespace Zeph
