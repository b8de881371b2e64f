/*
 * Packs drawings into textures and writes them with a table of sprites. Every texture is laid out
 * first, which gives its file a name made from its contents. Only the textures that the output
 * can't keep under that name are then drawn, composed and put there. The pixels of single drawings
 * go through the cache, so a changed sheet can take up drawings that were drawn before. The sprite
 * table covers all sheets, kept ones as well.
 */
#include "pack/textures.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/store/json.h"
#include "pack/arrange.h"
#include "pack/cache.h"
#include "pack/files.h"
#include "pack/output.h"
#include "pack/parallel.h"
#include "pack/picture.h"
#include "pack/refusal.h"
#include "pack/texture_list.h"

namespace pack {

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

constexpr int LONGEST_SIDE = 2048;  // every phone takes that
constexpr int EDGE = 2;             // repeated pixels around each picture, so that no neighbour shines in

/// A texture with its drawings in their places. The file's name is made from what is in it, so nothing has to be
/// remembered to know whether it changed.
struct Sheet {
  // The texture's drawings, the arrangement's places and the names in drawn go by the same index,
  // so none may be sorted alone.
  Texture texture;
  Arrangement arrangement;
  std::vector<std::string> drawn;  // the names of each drawing's pixels, in the cache
  std::string file;
};

Arrangement ArrangeDrawings(const Texture& texture) {
  // A drawing alone in its texture has no neighbour and needs no edge. Among others, one of 100 x
  // 50 takes a box of 104 x 54.
  const int edge = texture.drawings.size() > 1 ? EDGE : 0;
  const std::string limit = std::to_string(LONGEST_SIDE);
  std::vector<Size> boxes;
  for (const auto& drawing : texture.drawings) {
    boxes.push_back({drawing.width + 2 * edge, drawing.height + 2 * edge});
    // The edge counts too: among others, a drawing of 2044 pixels just fits with its 4, and one of
    // 2045 doesn't.
    if (std::max(boxes.back().width, boxes.back().height) <= LONGEST_SIDE) continue;
    throw Refusal(texture.entry + drawing.file.string() + " is " + std::to_string(drawing.width) + " x " +
                  std::to_string(drawing.height) + " pixels at this scale; no side of a texture is longer than " +
                  limit);
  }
  auto arrangement = Arrange(boxes, LONGEST_SIDE);
  if (!arrangement) {
    throw Refusal(texture.entry + "these files need more than one texture of " + limit + " x " + limit +
                  "; split them");
  }
  // Arrange placed the boxes with their edges. From here on a place is the corner of the drawing
  // itself: a box at 0, 0 has its drawing at 2, 2.
  for (auto& [x, y] : arrangement->places) {
    x += edge;
    y += edge;
  }
  return std::move(*arrangement);
}

Sheet LayOut(Texture texture, const Cache& cache) {
  // Part of every digest, so when this text changes, all drawings get new names in the cache and
  // are drawn again.
  static const std::string drawnBy = DrawnBy();
  Sheet sheet{std::move(texture), {}, {}, {}};
  sheet.arrangement = ArrangeDrawings(sheet.texture);
  std::string contents;
  for (size_t i = 0; i < sheet.texture.drawings.size(); ++i) {
    const Drawing& drawing = sheet.texture.drawings[i];
    const auto [x, y] = sheet.arrangement.places[i];
    // The spaces keep the numbers apart; without them 1 x 23 and 12 x 3 would read the same.
    const std::string pixels = std::to_string(drawing.width) + ' ' + std::to_string(drawing.height) + ' ';
    const std::string digest = Digest(drawnBy + pixels + drawing.svg);
    sheet.drawn.push_back(digest + ".picture");
    cache.Touch(sheet.drawn.back());  // when a neighbour changes, it is needed
    // The place belongs to the contents, so a drawing that only moved gives the texture a new file
    // name too. Body, bleed and slices don't count here; they stand in sprites.json alone.
    contents += digest + ' ' + std::to_string(x) + ' ' + std::to_string(y) + ' ';
  }
  const std::string name = fs::path(sheet.texture.path).filename();
  sheet.file = "textures/" + name + '-' + Digest(contents).substr(0, 12) + ".picture";
  return sheet;
}

std::map<std::string, std::string> Draw(const std::vector<const Sheet*>& sheets, const Cache& cache) {
  std::vector<Cache::Thing> things;
  for (const Sheet* sheet : sheets) {
    for (size_t i = 0; i < sheet->drawn.size(); ++i) {
      // The function keeps this pointer, so the sheets have to stay where they are until the cache
      // has returned.
      const Drawing* each = &sheet->texture.drawings[i];
      const auto draw = [each] { return Stored(DrawSvg(each->file, each->svg, each->width, each->height)); };
      things.push_back({sheet->drawn[i], draw, static_cast<size_t>(each->width * each->height)});
    }
  }
  return cache.Get(things);
}

std::string Compose(const Sheet& sheet, const std::map<std::string, std::string>& drawn) {
  const Picture whole = EmptyPicture(sheet.arrangement.size.width, sheet.arrangement.size.height);
  for (size_t i = 0; i < sheet.drawn.size(); ++i) {
    const auto [x, y] = sheet.arrangement.places[i];
    Lay(ReadStored(drawn.at(sheet.drawn[i])), whole, x, y, EDGE);
  }
  return Stored(whole);
}

json SpriteTable(const std::vector<Sheet>& sheets) {
  json sprites;
  for (const auto& sheet : sheets) {
    for (size_t i = 0; i < sheet.texture.drawings.size(); ++i) {
      const Drawing& drawing = sheet.texture.drawings[i];
      const auto [x, y] = sheet.arrangement.places[i];
      sprites[drawing.name] = {
          {"path", sheet.texture.path},   {"texture", sheet.file}, {"rect", {x, y, drawing.width, drawing.height}},
          {"scale", sheet.texture.scale}, {"body", drawing.body},  {"bleed", drawing.bleed},
          {"slices", drawing.slices}};
    }
    // After the loop above, because a further name copies the finished entry of the drawing that
    // it means.
    for (const auto& [name, meant] : sheet.texture.names) sprites[name] = sprites.at(meant);
  }
  return sprites;
}

}  // namespace

void PackTextures(std::vector<Texture> textures, const Cache& cache, Output& output) {
  std::vector<Sheet> sheets;
  for (auto& texture : textures) sheets.push_back(LayOut(std::move(texture), cache));

  // Pointers into sheets, taken only now that the vector has its full length and no longer moves
  // its elements.
  std::vector<const Sheet*> changed;
  for (const auto& sheet : sheets) {
    if (!output.Keep(sheet.file)) changed.push_back(&sheet);
  }
  const auto drawn = Draw(changed, cache);
  // Sized beforehand, so that each call writes to a place of its own. The output is touched only
  // afterwards, in the order of the sheets.
  std::vector<std::string> pictures(changed.size());
  ForEachOfMany(changed.size(), [&](size_t i) { pictures[i] = Compose(*changed[i], drawn); });
  for (size_t i = 0; i < changed.size(); ++i) output.Put(changed[i]->file, pictures[i]);

  output.Put("sprites.json", SpriteTable(sheets).dump());
}

}  // namespace pack
