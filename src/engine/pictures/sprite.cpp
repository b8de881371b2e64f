/*
 * Turns the package's list of sprites into shared, named pieces of textures. The constructor reads
 * just the heads of the texture files, so that sizes are known while the pixels wait until they
 * are needed. Sprites from one file share one texture. Lookups hand out shared pointers, so a
 * sprite can outlive the list.
 */
#include "engine/pictures/sprite.h"

#include <fstream>

#include "engine/base/log.h"
#include "engine/pictures/stored_picture.h"
#include "engine/pictures/texture.h"
#include "engine/store/json.h"
#include "engine/store/package.h"

namespace engine {
namespace {

using Json = nlohmann::json;

// A file that can't be opened leaves the head full of zeros, and the texture gets the size 0 by 0.
std::shared_ptr<Texture> Announce(const Package& package, const std::string& file) {
  std::string head(StoredPicture::HEAD, '\0');
  std::ifstream(package.Folder() / file, std::ios::binary).read(head.data(), StoredPicture::HEAD);
  const StoredPicture picture = StoredPicture::ReadHead(head);
  return Texture::FromFile(file, picture.width, picture.height);
}

Sprite::Edges ReadEdges(const Json& json) { return {json.at(0), json.at(1), json.at(2), json.at(3)}; }

Sprite ReadSprite(const std::string& name, const Json& json) {
  Sprite sprite;
  sprite.name = name;
  sprite.path = json.value("path", "");
  const auto& rect = json.at("rect");
  const float x = rect.at(0), y = rect.at(1), width = rect.at(2), height = rect.at(3);
  sprite.pixels = {x, y, x + width, y + height};
  sprite.body = {json.at("body").at(0), json.at("body").at(1)};
  sprite.bleed = ReadEdges(json.at("bleed"));
  sprite.slices = ReadEdges(json.at("slices"));
  return sprite;
}

}  // namespace

// Slices are in units and count from the bleed's outer edge, so they are scaled to pixels first.
// With a body of 100, bleeds of 10 and 240 pixels in width, the scale is 2; slices of 20 give 40
// to 200.
Box Sprite::Middle() const {
  const Vec2 size{body.x + bleed.left + bleed.right, body.y + bleed.top + bleed.bottom};
  const Vec2 scale{pixels.Width() / size.x, pixels.Height() / size.y};
  return {pixels.left + slices.left * scale.x, pixels.bottom + slices.top * scale.y,
          pixels.right - slices.right * scale.x, pixels.top - slices.bottom * scale.y};
}

Sprites::Sprites(const Package& package) {
  const auto list = package.Read("sprites.json");
  if (!list) return;
  std::map<std::string, std::shared_ptr<Texture>> textures;
  const auto add = [&](const std::string& name, const Json& json) {
    Sprite sprite = ReadSprite(name, json);
    auto& texture = textures[json.at("texture")];
    if (!texture) texture = Announce(package, json.at("texture"));
    sprite.texture = texture;
    // This has to come before the file is read: colours are found when the pixels arrive, and
    // those are given up after the upload.
    if (!sprite.slices.IsZero()) texture->Watch(sprite.Middle());
    sprites.emplace(name, std::make_shared<const Sprite>(std::move(sprite)));
  };
  Attempt("sprites.json", [&] {
    const Json entries = Json::parse(*list);
    // Each for itself: where one is damaged, the others are still seen.
    for (const auto& each : entries.items()) Attempt(each.key(), [&] { add(each.key(), each.value()); });
  });
}

// Otherwise a later list with the same file names would get the textures that are still alive from
// this one.
Sprites::~Sprites() { Texture::ForgetFiles(); }

SpriteRef Sprites::Find(std::string_view name) const {
  const auto found = sprites.find(name);
  if (found != sprites.end()) return found->second;
  if (missing.emplace(name).second) LogWarning("There is no picture \"" + std::string(name) + "\"");
  return nullptr;
}

bool Sprites::Has(std::string_view name) const { return sprites.contains(name); }

std::vector<SpriteRef> Sprites::Under(std::string_view path) const {
  std::vector<SpriteRef> found;
  for (const auto& [name, sprite] : sprites) {
    if (sprite->path == path) found.push_back(sprite);
  }
  return found;
}

// One pixel counts as one unit, without bleed or slices. The texture is moved last because its
// size is read before.
SpriteRef WholeSprite(std::shared_ptr<Texture> texture, std::string name) {
  if (!texture) return nullptr;
  auto sprite = std::make_shared<Sprite>();
  sprite->name = std::move(name);
  sprite->body = {static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  sprite->pixels = {0, 0, sprite->body.x, sprite->body.y};
  sprite->texture = std::move(texture);
  return sprite;
}

}  // namespace engine
