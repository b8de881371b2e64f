#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>

#include "engine/scene/style.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

/// One font of the device. Its file is mapped into memory and never copied: the Japanese ones have 20 MB and more.
class Font {
 public:
  /// A file that can't be read makes a font without any character; that is logged.
  Font(const std::string& file, int index);
  ~Font();
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;

  bool Has(char32_t character) const;
  /// From line to line when nobody asks for more; a share of the type size, as all measures here.
  float LineHeight() const { return lineHeight; }

  /// For shaping; counts in UnitsPerSize.
  hb_font_t* Shaper() const { return shaper; }
  float UnitsPerSize() const { return unitsPerSize; }
  /// For drawing; none when the file couldn't be read.
  FT_FaceRec_* Outlines() const { return outlines; }

 private:
  hb_font_t* shaper = nullptr;
  FT_FaceRec_* outlines = nullptr;
  float unitsPerSize = 1000;
  float lineHeight = 1;
};

/// The fonts that text is set in, each opened when it is first needed.
class Fonts {
 public:
  static Fonts& Get();

  const Font& Find(TextStyle::Face face, int weight);
  /// The font for this face and weight, or another one when only that has the character.
  const Font& FindFor(char32_t character, TextStyle::Face face, int weight);

 private:
  struct Wish {
    TextStyle::Face face;
    bool isBold;
    char32_t character;  // 0: any
    friend auto operator<=>(const Wish&, const Wish&) = default;
  };
  const Font& Search(const Wish& wish);

  std::map<Wish, const Font*> found;
  std::map<std::pair<std::string, int>, std::unique_ptr<Font>> opened;  // by file and the font's number in it
};

}  // namespace engine
