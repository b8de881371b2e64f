#include "localserver/local_database.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <span>
#include <utility>

#include "data/packs.h"
#include "data/records/sql.h"
#include "data/tables/history.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/aside.h"
#include "engine/store/package.h"
#include "engine/store/whole_file.h"
#include "engine/text/utf.h"
#include "localserver/dao_base.h"
#include "localserver/edition.h"
#include "localserver/model_user_member.h"
#include "localserver/save_copy.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;
using State = LocalDatabase::State;

struct Stored {
  const char* table;
  const RecordType& (*type)();
};
/// All tables of the main one. The player's lists in memory follow them.
constexpr Stored PLAYER[] = {{"user_album", TypeOf<User_Album>},
                             {"user_content_release", TypeOf<User_Content_Release>},
                             {"user_item", TypeOf<User_Item>},
                             {"user_member", TypeOf<User_Member>},
                             {"user_quest", TypeOf<User_Quest>},
                             {"user_quest_main", TypeOf<User_Quest_Main>},
                             {"user_status", TypeOf<User_Status>},
                             {"user_still_event", TypeOf<User_Still_Event>},
                             {"user_still_member", TypeOf<User_Still_Member>},
                             {"user_still_story", TypeOf<User_Still_Story>},
                             {"user_subtutorial", TypeOf<User_Subtutorial>},
                             {"user_tutorial", TypeOf<User_Tutorial>}};
/// Those of the history, which is a file of its own.
constexpr Stored HISTORY[] = {{"history_novel", TypeOf<History_Novel>},
                              {"history_quest_main", TypeOf<History_Quest_Main>},
                              {"history_quest_member", TypeOf<History_Quest_Member>}};

std::span<const Stored> TablesOf(const fs::path& file) {
  const fs::path name = file.filename();
  if (name == "zeph_user.db") return PLAYER;
  if (name == "zeph_history.db") return HISTORY;
  return {};  // nobody reads the last one
}

constexpr const char* copyEnding = ".copy";

/// SQLite takes no path of more than 512 bytes, and needs room for the endings of its own files.
constexpr size_t longestFolder = 479;

/// An empty file holds no player: on some shares a kill leaves one of the very first start.
bool IsEmpty(const fs::path& file) {
  std::error_code error;  // then nobody knows, and it counts as a full one
  return fs::file_size(file, error) == 0;
}
/// Nothing may be put over what the disk can't tell.
bool MayExist(const fs::path& file) {
  std::error_code error;
  return fs::exists(file, error) || error;
}
bool IsThere(const fs::path& file) { return MayExist(file) && !IsEmpty(file); }

/// The files that the game opens: what the last one holds concerns nobody here, and must keep nobody out.
std::vector<fs::path> ReadFilesIn(const fs::path& folder) {
  std::vector<fs::path> files = SqliteDatabase::FilesIn(folder);
  files.pop_back();
  return files;
}

fs::path HistoryIn(const fs::path& folder) { return ReadFilesIn(folder).back(); }

/// One lost bit must not cost a player his save: what isn't a character any more becomes U+FFFD.
void MendTexts(const Columns& columns, void* row) {
  for (const Column& column : columns) {
    if (column.kind != Column::Kind::Text) continue;
    std::string& text = column.In<std::string>(row);
    text = engine::ToUtf8(engine::ToUtf16(text));
  }
}

AnyRows ReadTable(SqliteDatabase& database, const std::string& table, const RecordType& type,
                  const std::string& condition = {}, const SqlValues& values = {}) {
  AnyRows::List rows;
  const auto take = [&](const SqlRow& found) {
    const std::shared_ptr<void> row = type.Make();
    try {
      ReadSql(found, type.columns, row.get());
    } catch (const std::exception& fault) {
      throw SqliteDamage(table + ": " + fault.what());
    }
    MendTexts(type.columns, row.get());
    rows.push_back(row);
  };
  database.ExecuteQuery("SELECT * FROM " + table + " " + condition + " ORDER BY rowid", values, take);
  return rows;
}

/// A copy of what ships, next to where it belongs.
fs::path CopyBeside(const Package& package, const std::string& profile, const fs::path& file) {
  const fs::path beside = file.string() + copyEnding;
  if (!WriteWhole(beside, ReadShipped(package, profile, file))) {
    throw SqliteException("There is no room for " + file.string());
  }
  return beside;
}

/// With a format that SQLite doesn't know it still reads a file, but writes nothing into it any more.
void CheckFormat(const fs::path& file) {
  constexpr int place = 18, newest = 2;
  std::ifstream stream(file, std::ios::binary);
  if (stream.seekg(place).get() > newest) throw SqliteDamage(file.string() + " has an unknown format");
}

void CheckUpToDate(const fs::path& file) {
  if (!fs::is_regular_file(file)) throw SqliteDamage(file.string() + " is missing");
  SqliteDatabase save({file});  // first it mends from its journal what a power cut has left half written
  CheckFormat(file);
  save.Check();
  BringUpToDate(save, file);
  // What the game reads: a file that looks sound to SQLite may hold a value that no record can take.
  for (const auto& [table, type] : TablesOf(file)) ReadTable(save, table, type());
}

/// Whoever can't reach his save may try again, and must lose nothing: only damage is told as damage.
State Judge(State damaged, const std::function<void()>& reading) {
  try {
    LookTwice(reading);
    return State::Usable;
  } catch (const SqliteDamage& damage) {
    LogError(std::string("The player's databases are damaged: ") + damage.what());
    return damaged;
  } catch (const std::exception& fault) {
    LogError(std::string("The player's databases are out of reach: ") + fault.what());
    return State::OutOfReach;
  }
}

State JudgeHistory(const fs::path& file) {
  return Judge(State::WithoutHistory, [&] { CheckUpToDate(file); });
}

/// Answers whether the place was free. A file that is there after all stays, whatever the disk has said of it.
bool MoveToFreePlace(const fs::path& from, const fs::path& to) {
  if (renameat2(AT_FDCWD, from.c_str(), AT_FDCWD, to.c_str(), RENAME_NOREPLACE) == 0) return true;
  if (errno == EINVAL) {
    // Some shares can't look and move in one step. There the file has both names for a moment.
    if (link(from.c_str(), to.c_str()) == 0) return fs::remove(from);
    // Where there are no links, either, an empty file takes the place first.
    const int claimed = open(to.c_str(), O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (claimed >= 0) {
      close(claimed);
      fs::rename(from, to);
      return true;
    }
  }
  if (errno != EEXIST) throw SqliteException(to.string() + ": " + std::strerror(errno));
  return false;
}

void PutInPlace(const fs::path& copy, const fs::path& file) {
  const fs::path journal = file.string() + "-journal";
  if (IsEmpty(file)) engine::PutAside({file, journal});  // a share may say so of a full one
  if (!MoveToFreePlace(copy, file)) {
    fs::remove(copy);
    return;
  }
  // What is left of a transaction of a database that has gone would be played into this one.
  engine::PutAside({journal});
}

/// Whether a player's databases have lost their main one, or what is in it.
bool IsLeftBehind(const fs::path& folder) {
  const fs::path main = SqliteDatabase::FilesIn(folder).front();
  // A first start that was killed has the main one's copy ready: nobody had begun yet.
  return !fs::exists(main.string() + copyEnding) && (fs::exists(main) || IsThere(HistoryIn(folder)));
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
  SaveCopy::FinishReturn(folder);
  // Asked once: a share, or a tool that replaces files, may deny for a moment what is there.
  const bool isSomebodyThere = IsThere(FilesIn(folder).front());
  if (!isSomebodyThere && IsLeftBehind(folder)) throw SqliteDamage("the main database is missing or empty");
  // What a kill has left of its copy would say one day that nobody had begun.
  if (isSomebodyThere) fs::remove(FilesIn(folder).front().string() + copyEnding);
  // Whoever has deleted his save gets nothing of it back.
  if (!isSomebodyThere) engine::PutAside(SaveCopy::AllIn(folder));
  std::vector<std::pair<fs::path, fs::path>> copies;
  for (const fs::path& file : FilesIn(folder)) {
    const bool isLost = isSomebodyThere && file == HistoryIn(folder);  // Examine tells
    if (!isLost && !IsThere(file)) copies.emplace_back(CopyBeside(package, profile, file), file);
  }
  // The main one comes last: whenever this ends too early, nobody is here yet.
  for (auto copy = copies.rbegin(); copy != copies.rend(); ++copy) PutInPlace(copy->first, copy->second);
}

void LocalDatabase::PutAside(const fs::path& folder, const std::vector<fs::path>& others) {
  // The main one goes first, and what only its player can use right behind it: should this end too early, the
  // others count as left behind.
  std::vector<fs::path> all;
  for (const fs::path& file : FilesIn(folder)) {
    for (const char* ending : {"", "-journal"}) all.push_back(file.string() + ending);
  }
  all.insert(all.begin() + 2, others.begin(), others.end());
  for (const fs::path& copy : SaveCopy::AllIn(folder)) all.push_back(copy);
  engine::PutAside(all);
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
  const std::vector<fs::path> files = FilesIn(folder);
  const fs::path &main = files[0], &history = files[1];
  const State player = Judge(State::Damaged, [&] {
    SaveCopy::FinishReturn(folder);
    if (!IsThere(main)) Place(App::Get().package, "new", folder);
    CheckUpToDate(main);
  });
  const State state = player == State::Usable ? JudgeHistory(history) : player;
  if (state == State::Usable) {
    MendAccount(folder);
    return state;
  }
  // What the game itself has lost is no fault of a save, and with it nobody could begin anew.
  if (!std::ranges::all_of(files, IsShippedWhole)) return State::GameDamaged;
  if (state == State::OutOfReach) return state;
  State withCopy = state;
  const State copy = Judge(State::Damaged, [&] {
    // Whoever has deleted his save wants it gone.
    if (!fs::exists(main) || SaveCopy::AllIn(folder).empty()) return;
    SaveCopy::Newest(folder);
    withCopy = State::HasCopy;
  });
  return copy == State::OutOfReach ? copy : withCopy;
}

bool LocalDatabase::MendAccount(const fs::path& folder) {
  const fs::path account = FilesIn(folder).back();
  std::error_code unknown;  // then it can't be copied, either
  if (!fs::exists(account, unknown)) return false;
  const State state = Judge(State::Damaged, [&] { CheckUpToDate(account); });
  // Where the game has lost its own, nothing could take its place.
  const bool isInTheWay = state == State::Damaged && IsShippedWhole(account);
  const auto putAside = [&] { engine::PutAside({account, account.string() + "-journal"}); };
  if (isInTheWay) Attempt("A file that nobody reads", putAside);
  return state == State::Usable;
}

void LocalDatabase::ReturnToCopy() {
  if (Examine() == State::HasCopy) SaveCopy::Return(UtilFile::LocalPersistentCachePath());
}

void LocalDatabase::BeginHistoryAnew() {
  const fs::path history = HistoryIn(UtilFile::LocalPersistentCachePath());
  if (JudgeHistory(history) != State::WithoutHistory) return;  // it was out of reach for a moment
  // First of all: where there is none, his own stays.
  const fs::path copy = CopyBeside(App::Get().package, "new", history);
  engine::PutAside({history, history.string() + "-journal"});
  PutInPlace(copy, history);
}

LocalDatabase::LocalDatabase(const fs::path& folder) : SqliteDatabase(ReadFilesIn(folder)) {}

AnyRows LocalDatabase::Read(const std::string& table, const RecordType& type, const std::string& condition,
                            const SqlValues& values) {
  return ReadTable(*this, table, type, condition, values);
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
    list.rows = Read(list.name, list.type, list.name == "user_member" ? ModelUserMember::IsKnown() : "");
  }
  if (tables.contains("user_member")) User().user_member_deck = {ModelUserMember::OnDuty(User().user_member)};
}

bool LocalDatabase::IsWhole(const fs::path& folder) {
  try {
    std::ranges::for_each(ReadFilesIn(folder), CheckUpToDate);
    return true;
  } catch (const SqliteDamage& damage) {
    LogError("The databases in " + folder.string() + " are damaged: " + damage.what());
    return false;
  }
}

void LocalDatabase::BeginAnew(const Package& package, const std::string& profile) {
  const fs::path folder = UtilFile::LocalPersistentCachePath(), main = FilesIn(folder).front();
  const auto replace = [this] {
    for (const Stored& each : HISTORY) ExecuteNonQuery(std::string("DELETE FROM ") + each.table);
    for (const Stored& each : PLAYER) ExecuteNonQuery(std::string("DROP TABLE main.") + each.table);
    AddWhatIsNew(*this);
  };
  BesideShipped(*this, ReadShipped(package, profile, main), [&] { Transaction(replace); });
  engine::PutAside(SaveCopy::AllIn(folder));
}

void LocalDatabase::RefreshAll() {
  for (const Stored& each : PLAYER) changed.insert(each.table);
}

}  // namespace Zeph
