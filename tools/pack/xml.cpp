/*
 * Parses XML with pugixml and refuses faulty text with its file and line. ReadXml adds two checks
 * to the parser's own, for a second outermost element and for a doubled attribute. SizeOfDrawing
 * reads through it, so a drawing passes the same checks before its size is taken.
 */
#include "pack/xml.h"

#include <algorithm>
#include <pugixml.hpp>
#include <string>

#include "engine/base/number.h"
#include "pack/refusal.h"

namespace pack {

namespace {

/// Looks for an attribute that stands twice in one element.
struct DoubleAttribute : pugi::xml_tree_walker {
  pugi::xml_node element;
  std::string name;

  bool for_each(pugi::xml_node& node) override {
    for (const auto attribute : node.attributes()) {
      // Asking by name gives the first attribute of that name, so a later one of the same name
      // differs from it.
      if (node.attribute(attribute.name()) == attribute) continue;
      element = node;
      name = attribute.name();
    }
    // False ends the walk, and traverse passes it on, so ReadXml learns of the first element with
    // a fault.
    return !element;
  }
};

// A length that can't be read counts as 0, which SizeOfDrawing refuses.
int WholeUnits(const pugi::xml_attribute& length) { return engine::ReadNumber<int>(length.value()).value_or(0); }

}  // namespace

void RefuseAt(const std::filesystem::path& file, std::string_view text, ptrdiff_t offset,
              const std::string& reason) {
  const auto line = 1 + std::count(text.begin(), text.begin() + offset, '\n');
  throw Refusal(file.string() + ":" + std::to_string(line) + ": " + reason);
}

void ReadXml(const std::filesystem::path& file, std::string_view text, pugi::xml_document& document) {
  const auto refuse = [&](ptrdiff_t offset, const std::string& reason) { RefuseAt(file, text, offset, reason); };
  const auto result = document.load_buffer(text.data(), text.size());
  if (!result) refuse(result.offset, result.description());

  // The parser lets these two pass, and a reader would only ever see the first of each.
  if (const auto second = document.select_node("/*[2]").node()) {
    refuse(second.offset_debug(),
           std::string("a file has one outermost element, <") + second.name() + "> is a second");
  }
  DoubleAttribute twice;
  if (!document.traverse(twice)) refuse(twice.element.offset_debug(), "attribute " + twice.name + " stands twice");
}

std::array<int, 2> SizeOfDrawing(const std::filesystem::path& file, std::string_view text) {
  pugi::xml_document document;
  ReadXml(file, text, document);
  const auto root = document.document_element();
  const int width = WholeUnits(root.attribute("width")), height = WholeUnits(root.attribute("height"));
  if (width > 0 && height > 0) return {width, height};
  throw Refusal(file.string() + ": a drawing says its width and height in whole units");
}

}  // namespace pack
