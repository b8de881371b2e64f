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
  Texture texture;
  Arrangement arrangement;
  std::vector<fs::path> drawn;  // the pixels of each drawing, in the cache
  std::string file;
};

Arrangement ArrangeDrawings(const Texture& texture) {
  const int edge = texture.drawings.size() > 1 ? EDGE : 0;
  const std::string limit = std::to_string(LONGEST_SIDE);
  std::vector<Size> boxes;
  for (const auto& drawing : texture.drawings) {
    boxes.push_back({drawing.width + 2 * edge, drawing.height + 2 * edge});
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
  for (auto& [x, y] : arrangement->places) {
    x += edge;
    y += edge;
  }
  return std::move(*arrangement);
}

Sheet LayOut(Texture texture, Cache& cache) {
  static const std::string drawnBy = DrawnBy();
  Sheet sheet{std::move(texture), {}, {}, {}};
  sheet.arrangement = ArrangeDrawings(sheet.texture);
  std::string contents;
  for (size_t i = 0; i < sheet.texture.drawings.size(); ++i) {
    const Drawing& drawing = sheet.texture.drawings[i];
    const auto [x, y] = sheet.arrangement.places[i];
    const std::string pixels = std::to_string(drawing.width) + ' ' + std::to_string(drawing.height) + ' ';
    const std::string digest = Digest(drawnBy + pixels + drawing.svg);
    sheet.drawn.push_back(cache.File(digest + ".picture"));
    contents += digest + ' ' + std::to_string(x) + ' ' + std::to_string(y) + ' ';
  }
  const std::string name = fs::path(sheet.texture.path).filename();
  sheet.file = "textures/" + name + '-' + Digest(contents).substr(0, 12) + ".picture";
  return sheet;
}

/// Draws what no earlier run has drawn; the largest first, so that no core waits long for the last one.
void DrawMissing(const std::vector<const Sheet*>& sheets) {
  std::map<fs::path, const Drawing*> missing;
  for (const Sheet* sheet : sheets) {
    for (size_t i = 0; i < sheet->drawn.size(); ++i) {
      if (!fs::exists(sheet->drawn[i])) missing[sheet->drawn[i]] = &sheet->texture.drawings[i];
    }
  }
  std::vector<std::pair<fs::path, const Drawing*>> jobs(missing.begin(), missing.end());
  const auto pixels = [](const auto& job) { return job.second->width * job.second->height; };
  std::sort(jobs.begin(), jobs.end(), [&](const auto& a, const auto& b) { return pixels(a) > pixels(b); });
  ForEachOfMany(jobs.size(), [&](size_t i) {
    const auto& [drawn, drawing] = jobs[i];
    WriteWhole(drawn, Stored(DrawSvg(drawing->file, drawing->svg, drawing->width, drawing->height)));
  });
}

std::string Compose(const Sheet& sheet) {
  const Picture whole = EmptyPicture(sheet.arrangement.size.width, sheet.arrangement.size.height);
  for (size_t i = 0; i < sheet.drawn.size(); ++i) {
    const auto [x, y] = sheet.arrangement.places[i];
    Lay(ReadStored(sheet.drawn[i]), whole, x, y, EDGE);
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
    for (const auto& [name, meant] : sheet.texture.names) sprites[name] = sprites.at(meant);
  }
  return sprites;
}

}  // namespace

void PackTextures(const fs::path& art, Cache& cache, Output& output) {
  std::vector<Sheet> sheets;
  for (auto& texture : ReadTextureList(art)) sheets.push_back(LayOut(std::move(texture), cache));

  std::vector<const Sheet*> changed;
  for (const auto& sheet : sheets) {
    if (!output.Keep(sheet.file)) changed.push_back(&sheet);
  }
  DrawMissing(changed);
  std::vector<std::string> pictures(changed.size());
  ForEachOfMany(changed.size(), [&](size_t i) { pictures[i] = Compose(*changed[i]); });
  for (size_t i = 0; i < changed.size(); ++i) output.Put(changed[i]->file, pictures[i]);

  output.Put("sprites.json", SpriteTable(sheets).dump());
}

}  // namespace pack
