#include "engine/store/aside.h"

#include <ctime>

#include "engine/base/log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

fs::path MakeDatedFolder(const fs::path& place) {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  char name[32];
  std::strftime(name, sizeof name, "aside-%Y%m%d-%H%M%S", &local);
  fs::path made = place / name;
  while (!fs::create_directory(made)) made += "+";
  return made;
}

}  // namespace

fs::path PutAside(const std::vector<fs::path>& files) {
  fs::path aside;
  for (const fs::path& file : files) {
    std::error_code odd;  // a link to itself is there, too
    if (!fs::exists(file, odd) && !odd) continue;
    if (aside.empty()) aside = MakeDatedFolder(file.parent_path());
    fs::rename(file, aside / file.filename());
  }
  if (!aside.empty()) LogInfo("Damaged files were put aside: " + aside.string());
  return aside;
}

}  // namespace engine
