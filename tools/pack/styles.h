#pragma once

#include <filesystem>

namespace pack {

/// Refuses a style sheet that says something of a control which nobody reads.
void CheckStyles(const std::filesystem::path& file);

}  // namespace pack
