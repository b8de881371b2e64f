#include "localserver/save_copy.h"

#include <algorithm>
#include <functional>
#include <string>
#include <utility>

#include "core/message_config.h"
#include "core/screen.h"
#include "core/utility_date_time.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/store/aside.h"
#include "engine/store/package.h"
#include "engine/store/whole_file.h"
#include "localserver/local_database.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;

const Kind<SaveKeeper> kind("SaveKeeper");

/// A copy lies deeper than what it is made of, and SQLite takes no path of more than 512 bytes.
constexpr size_t longestFolder = 459;

constexpr const char *beginning = "copy-", *unfinished = "copy.new", *returning = "copy.returning";

/// What the files of the databases hold at one moment: whoever wants to write waits until all have been read.
std::vector<std::string> ReadTogether(const std::vector<fs::path>& files) {
  std::vector<std::string> contents;
  SqliteDatabase save(files);
  save.Transaction([&] {
    save.Check();  // damage is known before anything has to be written
    for (const fs::path& file : files) contents.push_back(save.Content(contents.empty() ? "main" : file.stem()));
  });
  return contents;
}

/// What can't be read, as on a bad sector, counts as nothing: a new copy takes its place.
std::string ReadFile(const fs::path& file) {
  return engine::Package(file.parent_path()).Read(file.filename().string()).value_or("");
}

/// What can't be deleted stays, and keeps no newer copy away.
void Delete(const fs::path& copy) {
  std::error_code ignored;
  fs::remove_all(copy, ignored);
}

fs::path NewPlace(const fs::path& folder, DateTime now) {
  std::string name = beginning + UtilityDateTime::GetBaseChangeDateFormat(now);
  std::ranges::replace(name, ':', '.');  // some disks take none
  while (fs::exists(folder / name)) name += "+";
  return folder / name;
}

}  // namespace

bool SaveCopy::Make(const fs::path& folder, DateTime now) {
  if (folder.native().size() > longestFolder) return false;
  const bool hasAccount = LocalDatabase::MendAccount(folder);
  const auto filesIn = [hasAccount](const fs::path& place) {
    std::vector<fs::path> files = SqliteDatabase::FilesIn(place);
    if (!hasAccount) files.pop_back();
    return files;
  };
  const std::vector<std::string> contents = ReadTogether(filesIn(folder));
  const std::vector<fs::path> former = AllIn(folder);
  if (!former.empty() && std::ranges::equal(filesIn(former.front()), contents, {}, ReadFile)) {
    return true;
  }
  const fs::path made = folder / unfinished;
  Delete(made);
  const auto write = [](const fs::path& file, const std::string& content) {
    return engine::WriteWhole(file, content);
  };
  const bool isWritten = std::ranges::equal(filesIn(made), contents, write);
  if (!isWritten || !LocalDatabase::IsWhole(made)) {
    Delete(made);
    if (isWritten) throw SqliteDamage("the databases can't be copied");
    return false;
  }
  fs::rename(made, NewPlace(folder, now));
  std::ranges::for_each(former, Delete);
  return true;
}

std::vector<fs::path> SaveCopy::AllIn(const fs::path& folder) {
  std::vector<fs::path> copies;
  if (!fs::exists(folder)) return copies;
  for (const auto& entry : fs::directory_iterator(folder)) {
    if (entry.path().filename().string().starts_with(beginning)) copies.push_back(entry);
  }
  std::ranges::sort(copies, std::greater());
  return copies;
}

fs::path SaveCopy::Newest(const fs::path& folder) {
  // An older edition has made some that nobody can open.
  const bool isTooDeep = folder.native().size() > longestFolder;
  const std::vector<fs::path> copies = isTooDeep ? std::vector<fs::path>() : AllIn(folder);
  const auto newest = std::ranges::find_if(copies, LocalDatabase::IsWhole);
  if (newest == copies.end()) throw SqliteDamage("there is no whole copy, either");
  return *newest;
}

DateTime SaveCopy::HourOf(const fs::path& copy) {
  std::string name = copy.filename().string().substr(std::string_view(beginning).size(), 19);
  std::ranges::replace(name, '.', ':');
  return ReadDate(name).value_or(MIN_DATE);
}

void SaveCopy::Return(const fs::path& folder) {
  fs::rename(Newest(folder), folder / returning);
  FinishReturn(folder);
}

void SaveCopy::FinishReturn(const fs::path& folder) {
  const fs::path from = folder / returning;
  if (!fs::exists(from)) return;
  // Those that have moved already were put aside before. What others have left in there comes along.
  const std::vector<fs::path> files(fs::directory_iterator(from), {});
  std::vector<fs::path> damaged;
  for (const fs::path& file : files) {
    const fs::path place = folder / file.filename();
    damaged.insert(damaged.end(), {place, place.string() + "-journal"});
  }
  engine::PutAside(damaged);
  for (const fs::path& file : files) fs::rename(file, folder / file.filename());
  fs::remove(from);
}

void SaveKeeper::Copy() {
  if (!std::exchange(isWanted, true)) StartRoutine(CopyAndTell());
}

/// Several steps may be stored in one frame. While a copy reads the databases the next one would have to wait.
Routine SaveKeeper::CopyAndTell() {
  co_await AfterDrawn();
  Begin();
  co_await Until([this] { return !IsBusy(); });
  if (damage != Damage::Found) co_return;
  damage = Damage::Told;
  Tell({Notice::Way::TITLE, MessageConfig::SAVE_DAMAGE_TITLE,
        "セーブデータに\nこわれたところがあります\n\nタイトルへ戻って確かめます"});
}

void SaveKeeper::Begin() {
  isWanted = false;
  const fs::path folder = UtilFile::LocalPersistentCachePath();
  writer.Do([this, folder, now = UtilityDateTime::GetServerDate()] {
    try {
      const bool isMade = LookTwice([&] { return SaveCopy::Make(folder, now); });
      if (isMade) damage = Damage::None;
      return isMade;
    } catch (const SqliteDamage&) {
      if (damage != Damage::Told) damage = Damage::Found;
      throw;
    }
  });
  if (engine::App::Get().waitsForWorkers) writer.Finish();
}

/// The game ends with the frame that has stored something.
void SaveKeeper::OnDestroy() {
  if (isWanted) Begin();
}

}  // namespace Zeph
