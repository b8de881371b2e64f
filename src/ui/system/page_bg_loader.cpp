#include "ui/system/page_bg_loader.h"

#include "engine/base/object.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "net/cache/util_file.h"
#include "net/connect_container.h"

namespace Zeph {
namespace {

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

void PageBGLoader::Request(const std::string& fullPath, Callback callback) {
  ConnectContainer request(fullPath);
  request.successCallBack = [callback = std::move(callback)](const Answer& answer) {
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
