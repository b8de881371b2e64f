#pragma once

#include <filesystem>
#include <vector>

namespace engine {

/// Moves files that can't be read into a new folder beside the first one, called after this moment: whoever can
/// mend them finds them there. Those that aren't there are left out; without any there is no folder, and no path.
std::filesystem::path PutAside(const std::vector<std::filesystem::path>& files);

}  // namespace engine
