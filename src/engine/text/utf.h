#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Text is UTF-8. Where a rule of the game counts, it counts UTF-16 units; where something is cut or typed, it goes
// by whole characters as a reader sees them: 𠮷, が written as two signs, a family of emoji.

/// Broken bytes become U+FFFD.
std::u16string ToUtf16(std::string_view utf8);
std::string ToUtf8(std::u16string_view utf16);

int Utf16Length(std::string_view utf8);

/// As many whole characters from the start as fit into this many UTF-16 units.
std::string_view CutToUtf16(std::string_view utf8, int units);

/// The characters of a text, in order, as parts of it.
std::vector<std::string_view> Characters(std::string_view utf8);

/// Whether a reader sees nothing of a character: spaces of any width, and what only joins, breaks or steers others.
bool IsBlank(std::string_view character);

/// Where whole characters end, in UTF-16 units; rising.
std::vector<int> CharacterEnds(std::u16string_view text);

}  // namespace engine
