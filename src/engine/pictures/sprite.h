#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

class Package;
class Texture;

/// A named part of a texture. Layout counts its body; the bleed around it is room for its shadow. Lengths in units.
struct Sprite {
  std::string name;
  std::string path;  // the built-in resource path it lies under
  std::shared_ptr<Texture> texture;
  Box pixels;  // in the texture, from the top left: left, top, right, bottom in `left, bottom, right, top`
  Vec2 body;
  struct Edges {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool IsZero() const { return left == 0 && top == 0 && right == 0 && bottom == 0; }
  };
  Edges bleed;
  Edges slices;  // what stays unstretched, from the edge of the picture with its bleed

  /// The part of the texture that is stretched in both directions.
  Box Middle() const;
};
using SpriteRef = std::shared_ptr<const Sprite>;

/// All pictures of the package by name.
class Sprites {
 public:
  explicit Sprites(const Package& package);
  ~Sprites();
  Sprites(const Sprites&) = delete;

  /// None when there is no such sprite; that is logged once a name.
  SpriteRef Find(std::string_view name) const;
  bool Has(std::string_view name) const;
  /// Everything stored under one resource path, "Images/Atlas/CommonButtonAtlas".
  std::vector<SpriteRef> Under(std::string_view path) const;

 private:
  std::map<std::string, SpriteRef, std::less<>> sprites;
  mutable std::set<std::string, std::less<>> missing;
};

/// A sprite that covers a whole texture.
SpriteRef WholeSprite(std::shared_ptr<Texture> texture, std::string name = {});

}  // namespace engine
