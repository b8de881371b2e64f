#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace pack {

/// What a story's script says: "[bg_load name=sea storage=sea]".
struct Tag {
  std::string place;  // "content/stories/scripts/landing.txt:3: ", for messages
  std::string name;
  std::map<std::string, std::string> values;
};

std::vector<Tag> ReadScript(const std::filesystem::path& file);

}  // namespace pack
