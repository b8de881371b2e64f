#include "pack/styles.h"

#include <algorithm>
#include <iterator>
#include <pugixml.hpp>
#include <string>
#include <string_view>

#include "pack/files.h"
#include "pack/xml.h"

namespace pack {

namespace {

/// What every control with a sheet, words and icons reads.
constexpr std::string_view STYLED =
    " sheet pressed disabled touch sink scale size text ink ink-off text-at text-end text-up align icon icons "
    "icon-at icon-size icon-up end end-at end-size number number-ink note note-ink note-down";

/// What else is read of each element. The controls are in src/engine/widgets.
constexpr struct {
  std::string_view element, words;
  bool isStyled;
} READ[] = {{"color", "name value", false},
            {"text", "name face size weight line color", false},
            {"button", "name", true},
            {"toggle", "name on", true},
            {"slider", "name track track-at track-end fill knob grip numbers", true},
            {"dropdown", "name open list edge row option chosen", true},
            {"segments", "name toggle track thumb", false},
            {"input", "name sheet focus disabled margin text ink hint caret", false},
            {"scroll", "name track thumb width edge ends", false}};

}  // namespace

void CheckStyles(const std::filesystem::path& file) {
  if (!std::filesystem::exists(file)) return;
  const std::string text = ReadFile(file);
  pugi::xml_document document;
  ReadXml(file, text, document);
  for (const auto& style : document.document_element().children()) {
    if (style.type() != pugi::node_element) continue;
    const std::string name = style.name();
    const auto* read = std::ranges::find_if(READ, [&](const auto& each) { return each.element == name; });
    if (read == std::end(READ)) RefuseAt(file, text, style.offset_debug(), "nothing wears a style <" + name + ">");
    const std::string words = std::string(read->words) + std::string(read->isStyled ? STYLED : "");
    for (const auto& attribute : style.attributes()) {
      const std::string word = attribute.name();
      if ((" " + words + " ").find(" " + word + " ") != std::string::npos) continue;
      RefuseAt(file, text, style.offset_debug(), "no <" + name + "> reads \"" + word + "\"; there are: " + words);
    }
  }
}

}  // namespace pack
