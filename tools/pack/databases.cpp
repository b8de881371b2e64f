/*
 * Builds two sets of databases, "new" and "played", and hands their bytes to the output. Both take
 * the same way: a temporary folder, the schema, the edition mark and then the rows of that set,
 * within one transaction. The files are read only after the database is closed. Faults in the
 * input become refusals that name the CSV row or the schema.
 */
#include "pack/databases.h"

#include <unistd.h>

#include <algorithm>
#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "core/config/member.h"
#include "data/records/csv.h"
#include "data/records/sql.h"
#include "engine/base/number.h"
#include "localserver/sqlite_database.h"
#include "pack/files.h"
#include "pack/output.h"
#include "pack/refusal.h"
#include "pack/tables.h"

namespace pack {

namespace fs = std::filesystem;
using Zeph::SqliteDatabase;

namespace {

/// SQLite writes files, so they are made beside everything and then taken.
struct Workshop {
  // Runs after a refusal too, so a failed run leaves no folder behind. It also clears the path for
  // the second set, which uses the same one.
  ~Workshop() { fs::remove_all(folder); }
  // The process id keeps runs apart that go on at the same time.
  const fs::path folder = fs::temp_directory_path() / ("zeph-databases-" + std::to_string(getpid()));
};

void MeetFirstCards(const ShippedTables& tables, SqliteDatabase& database) {
  // A card that everybody has needs a row in both tables, one for the member and one for the
  // album.
  for (const Zeph::m_Member& card : tables.m_member) {
    if (!Zeph::GameConfig::Member::EverybodyHas(card.member_id)) continue;
    database.ExecuteNonQuery("INSERT INTO user_member (member_id, novel_status) VALUES (?, ?)",
                             {card.member_id, int(Zeph::GameConfig::Member::NovelStatus::Normal)});
    database.ExecuteNonQuery("INSERT INTO user_album (member_id, novel_type) VALUES (?, ?)",
                             {card.member_id, int(Zeph::GameConfig::Member::NovelType::Normal)});
  }
}

/// SQLite itself takes any text for a number.
void CheckNumbers(const Zeph::CsvLine& row, const std::vector<std::string>& columns,
                  const std::set<std::string>& numbers) {
  // Lines may be longer or shorter than the header; only cells that have a column are looked at.
  for (size_t i = 0; i < std::min(columns.size(), row.cells.size()); ++i) {
    if (!numbers.contains(columns[i]) || engine::ReadNumber<int64_t>(row.cells[i])) continue;
    throw Refusal(row.place + "\"" + row.cells[i] + "\" is no whole number, as \"" + columns[i] + "\" has to be");
  }
}

/// A file holds rows of the table that it is named after.
void Fill(const fs::path& file, SqliteDatabase& database) {
  std::set<std::string> numbers;
  // Only columns declared as INTEGER count. One declared as INT or BIGINT would go unchecked.
  database.ExecuteQuery("SELECT name FROM pragma_table_info(?) WHERE type = 'INTEGER'", {file.stem().string()},
                        [&](const Zeph::SqlRow& column) { numbers.insert(column.Text(0)); });
  std::vector<std::string> names;
  std::string statement;
  for (const Zeph::CsvLine& line : Zeph::ReadCsvLines(ReadFile(file), file.string())) {
    const auto& [place, cells] = line;
    // The first line names the columns. From "id" and "name" it makes ("id", "name") VALUES (?,
    // ?), and each later line fills the marks in that order.
    if (statement.empty()) {
      std::string columns, marks;
      for (const std::string& name : cells) {
        columns += (columns.empty() ? "\"" : ", \"") + name + "\"";
        marks += marks.empty() ? "?" : ", ?";
      }
      names = cells;
      statement = "INSERT INTO \"" + file.stem().string() + "\" (" + columns + ") VALUES (" + marks + ")";
      continue;
    }
    CheckNumbers(line, names, numbers);
    try {
      database.ExecuteNonQuery(statement, {cells.begin(), cells.end()});
    } catch (const Zeph::SqliteException& fault) {
      // Turned into a refusal here, while the row is known. Further out the same fault would be
      // put down to the schema.
      throw Refusal(place + fault.what());
    }
  }
}

/// Without him the game would begin anew over what he has read.
void DemandPlayer(const fs::path& folder, SqliteDatabase& database) {
  int64_t count = 0;
  database.ExecuteQuery("SELECT count(*) FROM user_status", {},
                        [&](const Zeph::SqlRow& row) { count = row.Int64(0); });
  // A folder without user_status.csv ends here as well, unless the schema itself fills that table.
  if (count == 0) throw Refusal((folder / "user_status.csv").string() + ": the player's row is missing");
}

/// By this the game sees that a player's save is of another edition, and may lack something.
void MarkEdition(const std::string& schema, SqliteDatabase& database) {
  // Seven hex digits make at most 268435455, which fits an int and SQLite's signed 32-bit
  // user_version. With eight, std::stoi would throw for a digest that begins with "ffffffff".
  const int edition = std::stoi(Digest(schema).substr(0, 7), nullptr, 16);
  for (const char* file : {"main", "zeph_history", "zeph_user_common"}) {
    database.ExecuteNonQuery(std::string("PRAGMA ") + file + ".user_version = " + std::to_string(edition));
  }
}

template <class Steps>
void Make(const std::string& profile, const fs::path& schema, Output& output, Steps steps) {
  // Stands outside the inner block, so the folder outlives the database in it.
  const Workshop workshop;
  fs::create_directories(workshop.folder);
  const auto files = SqliteDatabase::FilesIn(workshop.folder);
  {
    // Closed at the end of this block, before the files are read: an open connection may still
    // hold back changes.
    SqliteDatabase database(files, SqliteDatabase::Missing::IsMade);
    const std::string tables = ReadFile(schema);
    try {
      database.Transaction([&] {
        database.ExecuteScript(tables);
        MarkEdition(tables, database);
        // Runs last, since its rows need the tables of the script. A Refusal from here passes the
        // catch below unchanged.
        steps(database);
      });
    } catch (const Zeph::SqliteException& fault) {
      throw Refusal(schema.string() + ": " + fault.what());
    }
  }
  for (const fs::path& file : files) {
    output.Put("databases/" + profile + "/" + file.filename().string(), ReadFile(file));
  }
}

}  // namespace

void AddDatabases(const fs::path& tablesFolder, const ShippedTables& tables, Output& output) {
  const fs::path schema = tablesFolder / "schema.sql";
  Make("new", schema, output, [&](SqliteDatabase& database) { MeetFirstCards(tables, database); });
  Make("played", schema, output, [&](SqliteDatabase& database) {
    const fs::path folder = tablesFolder / "played";
    // Without the folder the played set holds just what the schema makes, and no player is
    // demanded.
    if (!fs::exists(folder)) return;
    for (const auto& entry : fs::directory_iterator(folder)) {
      if (entry.path().extension() == ".csv") Fill(entry.path(), database);
    }
    DemandPlayer(folder, database);
  });
}

}  // namespace pack
