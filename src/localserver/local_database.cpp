#include "localserver/local_database.h"

#include <fcntl.h>
#include <unistd.h>

#include <iterator>
#include <utility>

#include "data/packs.h"
#include "data/records/sql.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/aside.h"
#include "engine/store/package.h"
#include "localserver/dao_base.h"
#include "localserver/model_user_member.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;

/// What the player's lists in memory hold of his databases.
constexpr const char* LISTS[] = {"user_status",       "user_album",      "user_item",        "user_quest_main",
                                 "user_quest",        "user_tutorial",   "user_subtutorial", "user_member",
                                 "user_still_member", "user_still_story"};

/// All of them, also those without a list.
constexpr const char* PLAYER[] = {"user_album",       "user_content_release", "user_item",
                                  "user_member",      "user_quest",           "user_quest_main",
                                  "user_status",      "user_still_event",     "user_still_member",
                                  "user_still_story", "user_subtutorial",     "user_tutorial"};
constexpr const char* HISTORY[] = {"history_novel", "history_quest_main", "history_quest_member"};

constexpr const char* copyEnding = ".copy";

/// SQLite takes no path of more than 512 bytes, and needs room for the endings of its own files.
constexpr size_t longestFolder = 479;

/// The files that the game opens: what the last one holds concerns nobody here, and must keep nobody out.
std::vector<fs::path> ReadFilesIn(const fs::path& folder) {
  std::vector<fs::path> files = SqliteDatabase::FilesIn(folder);
  files.pop_back();
  return files;
}

void Check(SqliteDatabase& database) {
  database.ExecuteQuery("PRAGMA quick_check(1)", {}, [](const SqlRow& result) {
    if (result.Text(0) != "ok") throw SqliteDamage(result.Text(0));
  });
}

/// A checked copy of what ships, next to where it belongs.
fs::path CopyBeside(const Package& package, const std::string& profile, const fs::path& file) {
  const std::string shipped = "databases/" + profile + "/" + file.filename().string();
  const auto content = package.Read(shipped);
  if (!content) throw SqliteException("There is no " + shipped);
  const fs::path beside = file.string() + copyEnding;
  if (!WriteWhole(beside, *content)) throw SqliteException("There is no room for " + file.string());
  // A damaged file must never take the place that progress has.
  SqliteDatabase copy({beside});
  Check(copy);
  return beside;
}

bool IsWithinReach(const fs::path& folder) {
  const auto mayUse = [](const fs::path& place, int how) {
    return faccessat(AT_FDCWD, place.c_str(), how, AT_EACCESS) == 0;
  };
  std::error_code error;
  fs::create_directories(folder, error);
  if (!mayUse(folder, R_OK | W_OK | X_OK)) return false;
  for (const fs::path& file : ReadFilesIn(folder)) {
    if (fs::exists(file, error) && !mayUse(file, R_OK | W_OK)) return false;
  }
  return true;
}

}  // namespace

std::shared_ptr<LocalDatabase> LocalDatabase::Open() {
  static std::weak_ptr<LocalDatabase> shared;
  if (auto open = shared.lock()) return open;
  const fs::path folder = UtilFile::LocalPersistentCachePath();
  Place(App::Get().package, "new", folder);
  const auto opened = std::make_shared<LocalDatabase>(folder);
  shared = opened;
  return opened;
}

void LocalDatabase::Place(const Package& package, const std::string& profile, const fs::path& folder) {
  if (!fs::exists(FilesIn(folder).front())) PutAside(folder);
  std::vector<std::pair<fs::path, fs::path>> copies;
  for (const fs::path& file : FilesIn(folder)) {
    if (!fs::exists(file)) copies.emplace_back(CopyBeside(package, profile, file), file);
  }
  // The main one comes last: whenever this ends too early, nobody is here yet.
  for (auto copy = copies.rbegin(); copy != copies.rend(); ++copy) {
    // What is left of a transaction of a database that has gone would be played into this one.
    fs::remove(copy->second.string() + "-journal");
    fs::rename(copy->first, copy->second);
  }
}

void LocalDatabase::PutAside(const fs::path& folder) {
  // The main one goes first: should this end too early, the others count as left behind.
  std::vector<fs::path> all;
  for (const fs::path& file : FilesIn(folder)) {
    for (const char* ending : {"", "-journal"}) all.push_back(file.string() + ending);
  }
  engine::PutAside(all);
}

bool LocalDatabase::IsLeftBehind(const fs::path& folder) {
  const std::vector<fs::path> files = ReadFilesIn(folder);
  // A first start that was killed has the main one's copy ready: nobody had begun yet.
  const bool isThere = fs::exists(files.front()) || fs::exists(files.front().string() + copyEnding);
  return !isThere && fs::exists(files.back());
}

LocalDatabase::State LocalDatabase::Examine() {
  const fs::path folder = UtilFile::LocalPersistentCachePath();
  if (folder.native().size() > longestFolder) {
    LogError(folder.string() + " is longer than the databases can bear");
    return State::TooLong;
  }
  if (!IsWithinReach(folder)) {
    LogError(folder.string() + " can't be read and written");
    return State::OutOfReach;
  }
  try {
    if (IsLeftBehind(folder)) throw SqliteDamage("the main one is missing");
    Open()->CheckWhole();
  } catch (const SqliteDamage& damage) {
    LogError(std::string("The player's databases are damaged: ") + damage.what());
    return State::Damaged;
  } catch (const std::exception&) {
    // No damage, a full disk for one: whoever asks for the data hears of it.
  }
  return State::Usable;
}

LocalDatabase::LocalDatabase(const fs::path& folder) : SqliteDatabase(ReadFilesIn(folder)) {}

void LocalDatabase::CheckWhole() {
  Check(*this);
  std::set<std::string> tables;
  const char* const all = "SELECT name FROM main.sqlite_master UNION SELECT name FROM zeph_history.sqlite_master";
  ExecuteQuery(all, {}, [&](const SqlRow& row) { tables.insert(row.Text(0)); });
  const auto demand = [&](const std::string& table) {
    if (!tables.contains(table)) throw SqliteDamage("there is no table " + table);
  };
  for (const char* table : PLAYER) demand(table);
  for (const char* table : HISTORY) demand(table);
}

AnyRows LocalDatabase::Read(const std::string& table, const RecordType& type, const std::string& condition,
                            const SqlValues& values) {
  AnyRows::List rows;
  ExecuteQuery("SELECT * FROM " + table + " " + condition + " ORDER BY rowid", values, [&](const SqlRow& found) {
    const std::shared_ptr<void> row = type.Make();
    ReadSql(found, type.columns, row.get());
    rows.push_back(row);
  });
  return rows;
}

void LocalDatabase::Store(const std::function<void()>& steps) {
  try {
    Transaction(steps);
  } catch (...) {
    changed.clear();
    throw;
  }
  const std::set<std::string> tables = std::exchange(changed, {});
  for (const TableSet::Table& list : User().Tables()) {
    if (!tables.contains(list.name)) continue;
    list.rows = Read(list.name, list.type, list.name == "user_member" ? ModelUserMember::IS_THERE : "");
  }
}

void LocalDatabase::BeginAnew(const Package& package, const std::string& profile) {
  const fs::path shipped = CopyBeside(package, profile, FilesIn(UtilFile::LocalPersistentCachePath()).front());
  ExecuteNonQuery("ATTACH ? AS shipped", {shipped.string()});
  const auto leave = [&] {
    ExecuteNonQuery("DETACH shipped");
    fs::remove(shipped);
  };
  try {
    Transaction([&] {
      for (const char* table : HISTORY) ExecuteNonQuery(std::string("DELETE FROM ") + table);
      for (const char* table : PLAYER) {
        ExecuteNonQuery(std::string("DELETE FROM main.") + table);
        ExecuteNonQuery(std::string("INSERT INTO main.") + table + " SELECT * FROM shipped." + table);
      }
    });
  } catch (...) {
    leave();
    throw;
  }
  leave();
}

void LocalDatabase::RefreshAll() { changed.insert(std::begin(LISTS), std::end(LISTS)); }

}  // namespace Zeph
