#include "tests/support/shipped_package.h"

namespace fs = std::filesystem;

fs::path LinkShippedPackage(const fs::path& folder, const std::set<fs::path>& without) {
  const fs::path package = ShippedPackage();
  for (fs::recursive_directory_iterator entry(package), end; entry != end; ++entry) {
    const fs::path name = entry->path().lexically_relative(package);
    if (without.contains(name)) {
      entry.disable_recursion_pending();
    } else if (entry->is_directory()) {
      fs::create_directory(folder / name);
    } else {
      fs::create_symlink(entry->path(), folder / name);
    }
  }
  return folder;
}
