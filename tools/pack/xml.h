#pragma once

#include <array>
#include <filesystem>
#include <string_view>

namespace pugi {
class xml_document;
}

namespace pack {

/// Reads an XML file's text. Refuses, with the line, what isn't well-formed.
void ReadXml(const std::filesystem::path& file, std::string_view text, pugi::xml_document& document);

/// Width and height of a drawing, which every SVG file says in whole units.
std::array<int, 2> SizeOfDrawing(const std::filesystem::path& file, std::string_view text);

}  // namespace pack
