#pragma once

#include <filesystem>
#include <set>

namespace engine {

/// Whoever reads a file and finds that it is damaged tells it, from any thread. It may be a copy that somebody can
/// replace.
void TellDamaged(const std::filesystem::path& file);
/// Those that were told since the last call.
std::set<std::filesystem::path> TakeDamaged();

}  // namespace engine
