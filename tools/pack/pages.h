#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace pack {

/// A picture within a text: <img src="help/island.jpg"/>.
struct PictureInText {
  size_t place;
  std::string name;  // empty for one that is written otherwise: the reader would see its letters
};
std::vector<PictureInText> PicturesIn(std::string_view text);

/// Refuses a page that shows a picture which is in no texture.
void CheckPages(const std::filesystem::path& folder, const std::set<std::string>& pictures);

}  // namespace pack
