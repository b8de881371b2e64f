#include "localserver/local_database.h"

#include <iterator>
#include <utility>

#include "core/game_manager.h"
#include "data/records/sql.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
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

/// A damaged file must never take the place that progress has.
void Check(const fs::path& file) {
  SqliteDatabase({file}).ExecuteQuery("PRAGMA quick_check(1)", {}, [&](const SqlRow& result) {
    if (result.Text(0) != "ok") throw SqliteException(file.string() + ": " + result.Text(0));
  });
}

/// A checked copy of what ships, next to where it belongs.
fs::path CopyBeside(const Package& package, const std::string& profile, const fs::path& file) {
  const std::string shipped = "databases/" + profile + "/" + file.filename().string();
  const auto content = package.Read(shipped);
  if (!content) throw SqliteException("There is no " + shipped);
  const fs::path beside = file.string() + ".copy";
  if (!WriteWhole(beside, *content)) throw SqliteException("There is no room for " + file.string());
  Check(beside);
  return beside;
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
  for (const fs::path& file : FilesIn(folder)) {
    if (fs::exists(file)) continue;
    const fs::path beside = CopyBeside(package, profile, file);
    // What is left of a transaction of a database that has gone would be played into this one.
    fs::remove(file.string() + "-journal");
    fs::rename(beside, file);
  }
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
  for (const TableSet::Table& list : GameManager::Instance()->user->Tables()) {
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
