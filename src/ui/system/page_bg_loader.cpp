#include "ui/system/page_bg_loader.h"

#include "engine/app.h"
#include "engine/render/sprite.h"

namespace Zeph {

void PageBGLoader::BGRequest(const std::string& path, const Callback& callback) {
  const engine::SpriteRef sprite = engine::App::Get().sprites.Find(path);
  callback(sprite ? sprite->texture : nullptr);
}

}  // namespace Zeph
