#include "localserver/edition.h"

#include <algorithm>
#include <string>
#include <vector>

#include "data/records/sql.h"
#include "localserver/sqlite_database.h"

namespace Zeph {
namespace {

constexpr const char* newTables =
    "SELECT sql || ';INSERT INTO main.' || name || ' SELECT * FROM shipped.' || name FROM shipped.sqlite_master "
    "WHERE type = 'table' AND name NOT LIKE 'sqlite_%' AND name NOT IN (SELECT name FROM main.sqlite_master)";
constexpr const char* newColumns =
    "SELECT 'ALTER TABLE main.' || made.name || ' ADD COLUMN ' || new.name || ' ' || new.type || ' DEFAULT ' || "
    "ifnull(new.dflt_value, 'NULL') "
    "FROM shipped.sqlite_master AS made, pragma_table_info(made.name, 'shipped') AS new "
    "WHERE made.type = 'table' AND new.name NOT IN (SELECT name FROM pragma_table_info(made.name, 'main'))";

int64_t ReadNumber(SqliteDatabase& database, const std::string& sql) {
  int64_t number = 0;
  database.ExecuteQuery(sql, {}, [&](const SqlRow& row) { number = row.Int64(0); });
  return number;
}

}  // namespace

int64_t EditionOf(SqliteDatabase& database) { return ReadNumber(database, "PRAGMA main.user_version"); }

int64_t EditionOf(std::string_view file) {
  constexpr size_t place = 60, size = 4;  // as SQLite's format says, the highest byte first
  int64_t edition = 0;
  for (size_t i = place; i < std::min(place + size, file.size()); ++i) {
    edition = edition << 8 | static_cast<unsigned char>(file[i]);
  }
  return edition;
}

void AddWhatIsNew(SqliteDatabase& save) {
  for (const char* missing : {newTables, newColumns}) {
    std::vector<std::string> steps;
    save.ExecuteQuery(missing, {}, [&](const SqlRow& row) { steps.push_back(row.Text(0)); });
    for (const std::string& step : steps) save.ExecuteScript(step);
  }
  const int64_t edition = ReadNumber(save, "PRAGMA shipped.user_version");
  save.ExecuteNonQuery("PRAGMA main.user_version = " + std::to_string(edition));
}

}  // namespace Zeph
