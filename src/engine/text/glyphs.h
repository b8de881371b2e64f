#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

class Font;
class Texture;

/// Drawn glyphs, on a few textures that all text shares. They are drawn at the size that they have on the screen.
/// When everything is full, the page that nobody has looked at for longest begins anew.
class Glyphs {
 public:
  struct Key {
    const Font* font = nullptr;
    uint32_t glyph = 0;
    int size = 0;     // this and the others in 1/64 of a pixel
    int shift = 0;    // to the right
    int outline = 0;  // how far its edge is pushed out
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Picture {
    int page = -1;  // none when there is nothing to see
    Box uv;         // as the brush takes it: from the top left
    Box pixels;     // around the glyph's origin, y up
  };

  /// The ones that the game's labels use; they live as long as somebody does.
  static std::shared_ptr<Glyphs> Shared();

  /// Draws it when it isn't there yet. The moment only tells one frame from another: what a frame uses stays for
  /// it.
  const Picture& Find(const Key& key, double moment);
  void KeepPage(int page, double moment) { pages[static_cast<size_t>(page)].lastUse = moment; }
  Texture& PageTexture(int page) const { return *pages[static_cast<size_t>(page)].texture; }
  int PageCount() const { return static_cast<int>(pages.size()); }

  /// Rises when pictures found before are no longer there.
  int Generation() const { return generation; }
  /// Begins anew when the graphics driver has lost the pages.
  void CheckPages();

 private:
  struct Shelf {
    int top = 0, height = 0, used = 0;
  };
  struct Page {
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    double lastUse = 0;
  };
  struct Hash {
    size_t operator()(const Key& key) const;
  };

  Picture Store(int width, int height, const std::vector<uint8_t>& coverage, double moment);
  static Shelf* FindShelf(Page& page, int width, int height);
  int FreshPage(double moment);

  std::vector<Page> pages;
  std::unordered_map<Key, Picture, Hash> pictures;
  int generation = 0;
};

}  // namespace engine
