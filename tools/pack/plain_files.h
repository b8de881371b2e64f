#pragma once

#include <filesystem>

namespace pack {

class Output;

/// Copies the files that the game reads just as people write them.
void CopyPlainFiles(const std::filesystem::path& content, Output& output);

}  // namespace pack
