#include "localserver/edition.h"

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

/// The first column that one schema has and the other one lacks. Where the key is lost, all rows have the same one.
std::string FindLacking(SqliteDatabase& database, const std::string& schema, const std::string& other) {
  const auto columnsOf = [](const std::string& name) {
    return "SELECT made.name || '.' || part.name || CASE part.pk WHEN 0 THEN '' ELSE ', the key' END FROM " + name +
           ".sqlite_master AS made, pragma_table_info(made.name, '" + name + "') AS part WHERE made.type = 'table'";
  };
  std::string lacking;
  database.ExecuteQuery(columnsOf(schema) + " EXCEPT " + columnsOf(other), {},
                        [&](const SqlRow& row) { lacking = row.Text(0); });
  return lacking;
}

}  // namespace

bool IsOfAnotherEdition(SqliteDatabase& save) {
  return ReadNumber(save, "PRAGMA main.user_version") != ReadNumber(save, "PRAGMA shipped.user_version");
}

void CheckNames(SqliteDatabase& save) {
  const std::string lacking = FindLacking(save, "shipped", "main");
  if (lacking.empty()) return;
  // An older edition has fewer names, but no others: none is ever taken away.
  const bool isOlder = IsOfAnotherEdition(save) && FindLacking(save, "main", "shipped").empty();
  if (!isOlder) throw SqliteDamage("there is no " + lacking);
}

void AddWhatIsNew(SqliteDatabase& save) {
  for (const char* missing : {newTables, newColumns}) {
    std::vector<std::string> steps;
    save.ExecuteQuery(missing, {}, [&](const SqlRow& row) { steps.push_back(row.Text(0)); });
    for (const std::string& step : steps) save.ExecuteScript(step);
  }
  const int64_t edition = ReadNumber(save, "PRAGMA shipped.user_version");
  save.ExecuteNonQuery("PRAGMA main.user_version = " + std::to_string(edition));
  CheckNames(save);  // SQLite adds nothing to a table whose name is spelt in two ways
}

}  // namespace Zeph
