#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/engine.h"
#include "engine/pictures/sprite.h"

namespace Zeph {

/// All sprites stored under one path of the built-in resources, by name.
class SpriteAtlas {
 public:
  explicit SpriteAtlas(std::string path);

  std::string name;
  std::map<std::string, SpriteRef, std::less<>> spriteDic;

  bool HasSpriteDict() const { return !spriteDic.empty(); }
  /// None when there is no such sprite.
  SpriteRef GetSprite(std::string_view spriteName) const;
  /// For a single look-up. Keeps no table.
  static SpriteRef GetSpriteDirect(const std::string& path, std::string_view spriteName);
  /// Empties the table. Sprites that are still shown stay valid.
  void Dispose() { spriteDic.clear(); }
};

}  // namespace Zeph
