/*
 * Builds a table of the sprites under a path in the constructor and answers look-ups from it.
 */
#include "core/sprite_atlas.h"

#include "engine/app.h"

namespace Zeph {

SpriteAtlas::SpriteAtlas(std::string path) : name(std::move(path)) {
  // Of two sprites with the same name, the later one stays.
  for (const SpriteRef& sprite : App::Get().sprites.Under(name)) spriteDic[sprite->name] = sprite;
}

SpriteRef SpriteAtlas::GetSprite(std::string_view spriteName) const {
  const auto found = spriteDic.find(spriteName);
  return found == spriteDic.end() ? nullptr : found->second;
}

SpriteRef SpriteAtlas::GetSpriteDirect(const std::string& path, std::string_view spriteName) {
  return SpriteAtlas(path).GetSprite(spriteName);
}

}  // namespace Zeph
