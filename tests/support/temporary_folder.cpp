#include "tests/support/temporary_folder.h"

#include <stdlib.h>

#include <string>
#include <system_error>

TemporaryFolder::TemporaryFolder(const std::filesystem::path& place) {
  std::string pattern = (place / "zeph-XXXXXX").string();
  path = mkdtemp(pattern.data());
}

TemporaryFolder::~TemporaryFolder() {
  std::error_code isChanging;  // a worker may be writing its last file there
  do {
    std::filesystem::remove_all(path, isChanging);
  } while (isChanging == std::errc::no_such_file_or_directory || isChanging == std::errc::directory_not_empty);
}
