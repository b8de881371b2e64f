#pragma once

#include <filesystem>

namespace pack {

/// Makes the package that the game reads out of the content that people edit. Throws, and leaves the package as it
/// was, when the content breaks a rule. What takes long to make is kept in the cache, which packages may share.
void Pack(const std::filesystem::path& content, const std::filesystem::path& package,
          const std::filesystem::path& cacheFolder);

}  // namespace pack
