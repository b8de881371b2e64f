/*
 * Shows one picture at a time on the node's image and remembers the name for which it was asked.
 * Both named forms clear the image, start a fetch and note the name last. A sprite given directly
 * ends the fetch and forgets the name.
 */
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

bool RowPicture::Has(const std::string& name) const {
  const auto* image = node->Get<Image>();
  // A name whose fetch ended without a sprite doesn't count, so that asking again tries again.
  return name == wanted && (fetching || (image && image->GetSprite()));
}

void RowPicture::Show(const std::string& path) {
  if (Has(path)) return;
  ShowWhenFetched([&](auto show) { return UtilFile::Instance().LoadCacheSpriteFileAndroid(path, show, true); });
  // Only now, because ShowWhenFetched clears the name on its way.
  wanted = path;
}

void RowPicture::Show(const std::string& folder, const std::string& fileName) {
  const std::string name = folder + "/" + fileName;
  if (Has(name)) return;
  ShowWhenFetched(
      [&](auto show) { return UtilFile::Instance().LoadCacheSpriteFileAndroid(folder, fileName, show); });
  wanted = name;
}

void RowPicture::Show(SpriteRef sprite) {
  fetching.Stop();
  wanted.clear();
  auto& image = node->GetOrAdd<Image>();
  image.SetStaysClear(true);
  image.SetSprite(std::move(sprite));
}

/// On behalf of the node: a row that rests for a moment still gets its picture.
void RowPicture::ShowWhenFetched(const Fetch& fetch) {
  // This also adds the Image if there is none, so the Get below finds one.
  Show(SpriteRef());
  const auto show = [image = Ref<Image>(node->Get<Image>())](SpriteRef sprite) {
    image->SetSprite(std::move(sprite));
  };
  App::Get().routines.Start(*node, fetch(show), &fetching);
}

}  // namespace Zeph
