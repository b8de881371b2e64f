#pragma once

#include <array>
#include <cstddef>
#include <filesystem>
#include <string>
#include <string_view>

namespace pugi {
class xml_document;
}

namespace pack {

/// Reads an XML file's text. Refuses, with the line, what isn't well-formed.
void ReadXml(const std::filesystem::path& file, std::string_view text, pugi::xml_document& document);

/// Refuses what stands at this place of a file's text, and names its line.
[[noreturn]] void RefuseAt(const std::filesystem::path& file, std::string_view text, ptrdiff_t offset,
                           const std::string& reason);

/// Width and height of a drawing, which every SVG file says in whole units.
std::array<int, 2> SizeOfDrawing(const std::filesystem::path& file, std::string_view text);

}  // namespace pack
