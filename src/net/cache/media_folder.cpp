#include "net/cache/media_folder.h"

#include <stdexcept>
#include <system_error>

#include "engine/base/log.h"
#include "engine/store/package.h"
#include "engine/store/whole_file.h"
#include "net/cache/serialization_root.h"

namespace Zeph {

namespace fs = std::filesystem;

namespace {

constexpr const char* listName = "media.json";

/// The list may have come with somebody else's save, and so may links that lead out of here: what doesn't really
/// lie among the media isn't ours to delete.
bool IsMedium(const fs::path& folder, const std::string& name) {
  std::error_code isMissing;
  const fs::path where = fs::canonical((folder / name).parent_path(), isMissing);
  const fs::path inside = where.lexically_relative(fs::canonical(folder, isMissing));
  return !inside.empty() && (*inside.begin() == "sound" || *inside.begin() == "movie");
}

}  // namespace

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SysVersionResourceLocalDataNew, version, file_name, file_size)

using MediaList = SerializationRoot<SysVersionResourceLocalDataNew>;

MediaFolder::MediaFolder(fs::path where) : folder(std::move(where)) {
  const auto stored = engine::Package(folder).Read(listName);
  if (!stored) return;
  engine::Attempt("The list of copied media", [&] {
    for (const auto& copy : MediaList::FromJson(*stored).list) copies[copy.file_name] = copy;
  });
}

bool MediaFolder::Holds(const SysVersionResourceLocalDataNew& wanted) const {
  const auto copy = copies.find(wanted.file_name);
  std::error_code isMissing;
  return copy != copies.end() && copy->second == wanted &&
         fs::file_size(folder / wanted.file_name, isMissing) == wanted.file_size;
}

bool MediaFolder::Copy(const fs::path& source, const SysVersionResourceLocalDataNew& wanted) {
  if (Holds(wanted)) return false;
  const auto content = engine::Package(source.parent_path()).Read(source.filename().string());
  if (!content || content->size() != wanted.file_size) throw std::runtime_error("it can't be read whole");
  if (!engine::WriteWhole(folder / wanted.file_name, *content, engine::Lasting::Later)) return false;
  copies[wanted.file_name] = wanted;
  return true;
}

void MediaFolder::Mend(const fs::path& source, const std::string& name) const {
  const auto copy = copies.find(name);
  if (copy == copies.end()) return;
  const auto content = engine::Package(source.parent_path()).Read(source.filename().string());
  if (!content || content->size() != copy->second.file_size) return;
  if (engine::Package(folder).Read(name) == content || !engine::WriteWhole(folder / name, *content)) return;
  engine::LogWarning(name + " was damaged, and has been copied anew");
}

bool MediaFolder::KeepOnly(const std::set<std::string>& names) {
  const size_t before = copies.size();
  std::erase_if(copies, [&](const auto& copy) {
    if (names.contains(copy.first)) return false;
    std::error_code ignored;
    if (IsMedium(folder, copy.first)) fs::remove(folder / copy.first, ignored);
    return true;
  });
  return copies.size() < before;
}

void MediaFolder::Remember() const {
  if (!engine::KeepAll(folder)) return;
  MediaList stored;
  for (const auto& [name, copy] : copies) stored.list.push_back(copy);
  engine::WriteWhole(folder / listName, stored.ToJson());
}

}  // namespace Zeph
