/*
 * Finds a font for a face, a weight and a character through fontconfig and opens it for both
 * HarfBuzz and FreeType. Find and FindFor look in found first; only a new wish goes on to Search
 * and MakePattern. Search keeps what it opens by file and index, so several wishes can share one
 * Font. Nothing is taken out of either map, so the references given out stay valid as long as
 * Fonts does.
 */
#include "engine/text/fonts.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

#include <memory>
#include <stdexcept>

#include "engine/base/log.h"

namespace engine {
namespace {

constexpr int boldFrom = 600;

// Stays open to the end: the static Fonts releases its faces only when the program ends, and they
// need their library for that.
FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("FreeType doesn't start");
    return made;
  }();
  return library;
}

using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;

Pattern MakePattern(TextStyle::Face face, bool isBold, char32_t character) {
  Pattern pattern(FcPatternCreate(), FcPatternDestroy);
  const auto add = [&](const char* object, const char* text) {
    FcPatternAddString(pattern.get(), object, reinterpret_cast<const FcChar8*>(text));
  };
  add(FC_FAMILY, face == TextStyle::Face::Serif ? "Noto Serif CJK JP" : "Noto Sans CJK JP");
  add(FC_FAMILY, face == TextStyle::Face::Serif ? "serif" : "sans-serif");
  add(FC_LANG, "ja");
  FcPatternAddInteger(pattern.get(), FC_WEIGHT, isBold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
  FcPatternAddBool(pattern.get(), FC_OUTLINE, FcTrue);
  FcPatternAddBool(pattern.get(), FC_COLOR, FcFalse);
  FcPatternAddBool(pattern.get(), FC_VARIABLE, FcFalse);
  if (character) {
    FcCharSet* wanted = FcCharSetCreate();
    FcCharSetAddChar(wanted, character);
    FcPatternAddCharSet(pattern.get(), FC_CHARSET, wanted);
    FcCharSetDestroy(wanted);
  }
  // Both substitutions have to come after the wishes are in and before FcFontMatch, which relies
  // on them.
  FcConfigSubstitute(nullptr, pattern.get(), FcMatchPattern);
  FcDefaultSubstitute(pattern.get());
  return pattern;
}

}  // namespace

// ---------------------------------------------------------------- one font

Font::Font(const std::string& file, int index) : shaper(hb_font_get_empty()) {
  // On failure the shaper stays HarfBuzz's empty font, which has no characters and may be
  // destroyed like any other.
  if (FT_New_Face(Library(), file.c_str(), index, &outlines)) {
    LogError("Font can't be read: " + file);
    return;
  }
  hb_blob_t* mapped = hb_blob_create_from_file(file.c_str());
  hb_face_t* face = hb_face_create(mapped, static_cast<unsigned>(index));
  shaper = hb_font_create(face);
  unitsPerSize = static_cast<float>(hb_face_get_upem(face));
  // The font holds the face and the face holds the blob, so only the references taken here end;
  // the file stays mapped until the shaper goes.
  hb_face_destroy(face);
  hb_blob_destroy(mapped);
  hb_font_extents_t extents{};
  hb_font_get_h_extents(shaper, &extents);
  // The descender is negative below the base line: 880 and -120 at 1000 units make 1.0.
  lineHeight = static_cast<float>(extents.ascender - extents.descender) / unitsPerSize;
}

Font::~Font() {
  hb_font_destroy(shaper);
  if (outlines) FT_Done_Face(outlines);
}

bool Font::Has(char32_t character) const {
  hb_codepoint_t glyph = 0;
  return hb_font_get_nominal_glyph(shaper, character, &glyph);
}

// ---------------------------------------------------------------- all of them

Fonts& Fonts::Get() {
  static Fonts fonts;
  return fonts;
}

const Font& Fonts::Find(TextStyle::Face face, int weight) {
  const Font*& font = found[{face, weight >= boldFrom, 0}];
  if (!font) font = &Search({face, weight >= boldFrom, 0});
  return *font;
}

const Font& Fonts::FindFor(char32_t character, TextStyle::Face face, int weight) {
  const Font& usual = Find(face, weight);
  if (usual.Has(character)) return usual;
  const Font*& font = found[{face, weight >= boldFrom, character}];
  if (!font) font = &Search({face, weight >= boldFrom, character});
  // Fontconfig answers its nearest match even when that lacks the character. The match stays in
  // found all the same, so the search isn't repeated.
  return font->Has(character) ? *font : usual;
}

const Font& Fonts::Search(const Wish& wish) {
  const Pattern pattern = MakePattern(wish.face, wish.isBold, wish.character);
  FcResult result;
  const Pattern match(FcFontMatch(nullptr, pattern.get(), &result), FcPatternDestroy);
  FcChar8* file = nullptr;
  int index = 0;
  if (match) FcPatternGetString(match.get(), FC_FILE, 0, &file);
  if (match) FcPatternGetInteger(match.get(), FC_INDEX, 0, &index);
  // The string belongs to match, so it is copied. Wishes without a match all share the one font
  // under this path.
  const std::string path = file ? reinterpret_cast<const char*>(file) : "(none found)";
  auto& font = opened[{path, index}];
  if (!font) font = std::make_unique<Font>(path, index);
  return *font;
}

}  // namespace engine
