/*
 * Finds the pictures that help texts show and checks them against the names of packed pictures.
 * PicturesIn gives each tag with its offset in the text, which CheckPages passes on to point at
 * the fault.
 */
#include "pack/pages.h"

#include "pack/files.h"
#include "pack/xml.h"

namespace pack {

namespace fs = std::filesystem;

std::vector<PictureInText> PicturesIn(std::string_view text) {
  constexpr std::string_view begin = "<img src=\"", end = "\"/>";
  std::vector<PictureInText> pictures;
  for (size_t at = text.find("<img"); at != text.npos; at = text.find("<img", at + 1)) {
    // Without a line break find gives npos, and substr then takes all that is left.
    const std::string_view line = text.substr(at, text.find('\n', at) - at);
    const size_t last = line.starts_with(begin) ? line.find(end) : line.npos;
    const bool isPicture = last != line.npos;
    // In <img src="a"/> the name starts at 10 and the ending at 11, which leaves one letter.
    pictures.push_back({at, std::string(isPicture ? line.substr(begin.size(), last - begin.size()) : "")});
  }
  return pictures;
}

void CheckPages(const fs::path& folder, const std::set<std::string>& pictures) {
  if (!fs::exists(folder)) return;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".txt") continue;
    const std::string text = ReadFile(entry.path());
    for (const auto& [place, name] : PicturesIn(text)) {
      if (pictures.contains(name)) continue;
      RefuseAt(entry.path(), text, static_cast<ptrdiff_t>(place),
               "art/textures.json has no picture \"" + name + "\"; one is written <img src=\"icon-oil-ink\"/>");
    }
  }
}

}  // namespace pack
