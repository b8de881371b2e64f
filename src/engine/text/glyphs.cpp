/*
 * Draws glyphs with FreeType and packs them into alpha textures, the pages, which are filled in
 * rows, the shelves. Find answers from pictures or else goes through Draw and Store; Store asks
 * FindShelf for a place on each page and takes a FreshPage when there is none. Each use marks the
 * page with its moment, and a page marked with the current moment isn't begun anew. Whoever keeps
 * pictures must find them again once the generation has risen.
 */
#include "engine/text/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <functional>

#include "engine/pictures/texture.h"
#include "engine/text/fonts.h"

namespace engine {
namespace {

constexpr int pageSize = 1024;
/// More than this many only while one frame needs them all.
constexpr size_t usualPages = 4;
/// Empty pixels around each glyph, so that a neighbour never shines in when a label is scaled.
constexpr int margin = 1;

struct Bitmap {
  int width = 0, height = 0;  // with its margin
  int left = 0, top = 0;
  std::vector<uint8_t> coverage;
};

// A bitmap of 18 by 22 becomes 20 by 24. Left goes down by the margin but top goes up, since it
// counts upwards from the base line. The resize fills with zeros, which leaves the margin empty.
Bitmap Copy(const FT_Bitmap& drawn, int left, int top) {
  Bitmap bitmap;
  if (drawn.width == 0 || drawn.rows == 0) return bitmap;
  bitmap.width = static_cast<int>(drawn.width) + 2 * margin;
  bitmap.height = static_cast<int>(drawn.rows) + 2 * margin;
  bitmap.left = left - margin;
  bitmap.top = top + margin;
  bitmap.coverage.resize(static_cast<size_t>(bitmap.width) * bitmap.height);
  for (int row = 0; row < static_cast<int>(drawn.rows); ++row) {
    std::copy_n(drawn.buffer + row * drawn.pitch, drawn.width,
                bitmap.coverage.begin() + (row + margin) * bitmap.width + margin);
  }
  return bitmap;
}

// Swaps the glyph for its outer border, which covers the glyph as well once it is filled. An
// outline of 64 pushes the edge out by one pixel. Without a stroker the glyph stays as it is.
void PushOut(FT_Glyph& glyph, int outline) {
  FT_Stroker stroker = nullptr;
  if (FT_Stroker_New(glyph->library, &stroker)) return;
  FT_Stroker_Set(stroker, outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
  FT_Stroker_Done(stroker);
}

Bitmap Draw(const Glyphs::Key& key) {
  Bitmap bitmap;
  const FT_Face face = key.font->Outlines();
  // Some fonts have small signs as pictures, too.
  constexpr int onlyOutlines = FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP;
  // The size is set each time, since all sizes of a font share one face. Resolutions of 0 mean 72
  // dpi, which makes a point a pixel: a size of 1536 draws at 24 pixels.
  if (!face || FT_Set_Char_Size(face, 0, key.size, 0, 0) || FT_Load_Glyph(face, key.glyph, onlyOutlines)) {
    return bitmap;
  }
  FT_Glyph glyph = nullptr;
  if (FT_Get_Glyph(face->glyph, &glyph)) return bitmap;
  if (key.outline) PushOut(glyph, key.outline);
  FT_Vector origin{key.shift, 0};
  // On success the bitmap has taken the glyph's place and the old glyph is freed, so the single
  // FT_Done_Glyph below fits both outcomes.
  if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true)) {
    const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
    bitmap = Copy(drawn->bitmap, drawn->left, drawn->top);
  }
  FT_Done_Glyph(glyph);
  return bitmap;
}

}  // namespace

std::shared_ptr<Glyphs> Glyphs::Shared() {
  static std::weak_ptr<Glyphs> shared;
  auto glyphs = shared.lock();
  if (!glyphs) shared = glyphs = std::make_shared<Glyphs>();
  return glyphs;
}

size_t Glyphs::Hash::operator()(const Key& key) const {
  size_t hash = std::hash<const Font*>()(key.font);
  for (const size_t part : {static_cast<size_t>(key.glyph), static_cast<size_t>(key.size),
                            static_cast<size_t>(key.shift), static_cast<size_t>(key.outline)}) {
    hash = hash * 1000003 ^ part;
  }
  return hash;
}

const Glyphs::Picture& Glyphs::Find(const Key& key, double moment) {
  const auto known = pictures.find(key);
  if (known != pictures.end()) {
    if (known->second.page >= 0) KeepPage(known->second.page, moment);
    return known->second;
  }
  const Bitmap bitmap = Draw(key);
  Picture picture;
  // A glyph without pixels, such as a space, is kept with page -1, so it isn't drawn again either.
  if (!bitmap.coverage.empty()) picture = Store(bitmap.width, bitmap.height, bitmap.coverage, moment);
  const auto left = static_cast<float>(bitmap.left), top = static_cast<float>(bitmap.top);
  picture.pixels = {left, top - static_cast<float>(bitmap.height), left + static_cast<float>(bitmap.width), top};
  // Entered only after Store, which may erase other pictures through FreshPage. The reference
  // holds until this entry is erased in turn.
  return pictures[key] = picture;
}

Glyphs::Picture Glyphs::Store(int width, int height, const std::vector<uint8_t>& coverage, double moment) {
  Picture picture;
  if (width > pageSize || height > pageSize) return picture;
  Shelf* shelf = nullptr;
  // Full pages keep room on some shelves: small signs still fit where large ones no longer do.
  for (size_t i = 0; i < pages.size() && !shelf; ++i) {
    shelf = FindShelf(pages[i], width, height);
    picture.page = static_cast<int>(i);
  }
  // A fresh page has no shelves and the size was checked above, so FindShelf finds a place here.
  if (!shelf) {
    picture.page = FreshPage(moment);
    shelf = FindShelf(pages[static_cast<size_t>(picture.page)], width, height);
  }
  pages[static_cast<size_t>(picture.page)].texture->Update(shelf->used, shelf->top, width, height, coverage.data());
  constexpr auto texel = 1.0f / pageSize;
  const auto left = static_cast<float>(shelf->used), top = static_cast<float>(shelf->top);
  picture.uv = {left * texel, top * texel, (left + static_cast<float>(width)) * texel,
                (top + static_cast<float>(height)) * texel};
  shelf->used += width;
  KeepPage(picture.page, moment);
  return picture;
}

/// A shelf takes glyphs that don't waste much of its height; a new one is opened below the last.
Glyphs::Shelf* Glyphs::FindShelf(Page& page, int width, int height) {
  constexpr int step = 4;
  // A height of 26 is rounded up to 28 and accepts shelves from 26 to 37 high; the lowest of those
  // with room wins.
  const int wanted = (height + step - 1) / step * step;
  Shelf* best = nullptr;
  for (Shelf& shelf : page.shelves) {
    const bool fits =
        shelf.height >= height && shelf.height <= wanted + wanted / 3 && shelf.used + width <= pageSize;
    if (fits && (!best || shelf.height < best->height)) best = &shelf;
  }
  if (best) return best;
  const int top = page.shelves.empty() ? 0 : page.shelves.back().top + page.shelves.back().height;
  if (top + height > pageSize) return nullptr;
  page.shelves.push_back({top, std::min(wanted, pageSize - top), 0});
  return &page.shelves.back();
}

/// Always a texture of its own: what a picture has shown of one of coverage never changes.
int Glyphs::FreshPage(double moment) {
  auto texture = Texture::FromPixels(pageSize, pageSize, Texture::Format::Alpha, {});
  const auto oldest = std::min_element(pages.begin(), pages.end(),
                                       [](const Page& a, const Page& b) { return a.lastUse < b.lastUse; });
  // The size check comes first because oldest points at nothing while there are no pages. If even
  // the oldest page carries this moment, the frame needs them all, and one more is added.
  if (pages.size() < usualPages || oldest->lastUse == moment) {
    pages.push_back({std::move(texture), {}, moment});
    return static_cast<int>(pages.size()) - 1;
  }
  const int page = static_cast<int>(oldest - pages.begin());
  // These pictures have to go before the number stands for another texture, or they would show
  // foreign glyphs.
  std::erase_if(pictures, [=](const auto& known) { return known.second.page == page; });
  *oldest = {std::move(texture), {}, moment};
  ++generation;
  return page;
}

void Glyphs::CheckPages() {
  const bool isLost =
      std::any_of(pages.begin(), pages.end(), [](const Page& page) { return !page.texture->IsReadable(); });
  if (!isLost) return;
  // Pictures name their page by number, so they can't outlive the list. One lost page is enough to
  // drop everything.
  pages.clear();
  pictures.clear();
  ++generation;
}

}  // namespace engine
