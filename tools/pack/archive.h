#pragma once

#include <string>
#include <utility>
#include <vector>

namespace pack {

/// Files by name, with their contents.
using NamedFiles = std::vector<std::pair<std::string, std::string>>;

/// A zip archive in which every file lies as it is. The same files always make the same bytes.
std::string Archive(const NamedFiles& files);
NamedFiles FilesOf(const std::string& archive);

}  // namespace pack
