#include "ui/lists/row_picture.h"

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

const Kind<RowPicture> kind("RowPicture");

}  // namespace

void RowPicture::Show(const std::string& path) {
  ShowWhenFetched([&](auto show) { return UtilFile::Instance().LoadCacheSpriteFileAndroid(path, show, true); });
}

void RowPicture::Show(const std::string& folder, const std::string& fileName) {
  ShowWhenFetched(
      [&](auto show) { return UtilFile::Instance().LoadCacheSpriteFileAndroid(folder, fileName, show); });
}

void RowPicture::Show(SpriteRef sprite) {
  fetching.Stop();
  auto& image = node->GetOrAdd<Image>();
  image.SetStaysClear(true);
  image.SetSprite(std::move(sprite));
}

/// On behalf of the node: a row that rests for a moment still gets its picture.
void RowPicture::ShowWhenFetched(const Fetch& fetch) {
  Show(SpriteRef());
  const auto show = [image = Ref<Image>(node->Get<Image>())](SpriteRef sprite) {
    image->SetSprite(std::move(sprite));
  };
  App::Get().routines.Start(*node, fetch(show), &fetching);
}

}  // namespace Zeph
