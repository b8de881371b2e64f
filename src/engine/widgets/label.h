#pragma once

#include <algorithm>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/graphic.h"
#include "engine/scene/style.h"
#include "engine/text/layout.h"

namespace engine {

class Glyphs;

/// Text in its node's rectangle; a node without size has it around its pivot. Parts may be marked: see ReadMarkup.
class Label : public Graphic {
 public:
  Label();

  const std::string& Text() const { return text; }
  void SetText(std::string next);
  /// Shows text that has been read already, with readings or names put in. Its plain parts aren't read as markup
  /// again.
  void SetText(MarkedText next);
  /// Reads markup as a label does, with the colours of the style sheet.
  static MarkedText Read(std::string_view text);
  /// Shows tags as they stand: what the player writes is no markup.
  void SetPlain(bool next) { Reshape(isPlain, next); }

  /// By its name in the style sheet.
  void SetStyle(std::string_view name);
  void SetStyle(const TextStyle& next);
  const TextStyle& Style() const { return style; }
  void SetFontSize(float size);
  /// Between characters.
  void SetSpacing(float next) { Reshape(spacing, next); }
  void SetFit(const TextFit& next);
  const TextFit& Fit() const { return fit; }

  /// The colour of the letters. The outline and parts with a colour of their own keep theirs but fade with it.
  void SetColor(Color next) override;
  Color GetColor() const override { return ink * Tint(); }
  void SetOutline(float width, Color edge);
  Color OutlineColor() const { return outlineColor; }

  /// Shows only the beginning; every letter already has its final place. Counts whole characters as a reader sees
  /// them, and holds for later texts, too. A word's reading comes with its first sign.
  void ShowOnly(int signs);
  void ShowAll() { ShowOnly(std::numeric_limits<int>::max()); }
  int ShownCount() const { return std::min(shown, SignCount()); }
  int SignCount() const;

  /// The size that its text needs; lines that wrap become no longer than this. 0: no limit.
  Vec2 PreferredSize(float width = 0) const;
  int LineCount() const;
  /// The square of a character of the plain text, in the node's units; the index counts UTF-16 units.
  Box CharacterBox(int index) const;

  void Draw(Brush& brush) override;

 private:
  struct Quad {
    int page;
    Box place, uv;
    Color color;
  };

  template <class T>
  void Reshape(T& field, T next) {
    if (field == next) return;
    field = std::move(next);
    isShaped = false;
    MarkChanged();
  }
  void Shape() const;
  void Place() const;
  void MakeQuads(double moment);
  void AddQuads(float outline, double moment);

  std::string text;
  std::optional<MarkedText> marked;  // when it came so
  bool isPlain = false;
  int shown = std::numeric_limits<int>::max();
  TextStyle style;
  TextFit fit;
  float spacing = 0;
  Color ink = Black;
  float outlineWidth = 0;
  Color outlineColor;

  mutable TextLayout layout;
  mutable bool isShaped = false;
  mutable bool isPlaced = false;
  mutable Box room;  // for which it was placed

  std::shared_ptr<Glyphs> glyphs;
  std::vector<Quad> quads;
  mutable float quadScale = 0;  // pixels a unit for which they were made; 0: anew
  int quadGeneration = 0;
};

}  // namespace engine
