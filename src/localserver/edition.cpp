#include "localserver/edition.h"

#include <bit>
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

/// A table that has one column which nobody knows, and lacks one, has lost a bit in its name.
constexpr const char* lostNames =
    "WITH had AS (SELECT made.name AS place, part.name FROM main.sqlite_master AS made, "
    "pragma_table_info(made.name, 'main') AS part WHERE made.type = 'table'), "
    "known AS (SELECT made.name AS place, part.name FROM shipped.sqlite_master AS made, "
    "pragma_table_info(made.name, 'shipped') AS part WHERE made.type = 'table') "
    "SELECT printf('ALTER TABLE main.%s RENAME COLUMN \"%w\" TO %s', place, unknown.name, lacking.name) "
    "FROM (SELECT * FROM had EXCEPT SELECT * FROM known) AS unknown "
    "JOIN (SELECT * FROM known EXCEPT SELECT * FROM had) AS lacking USING (place) "
    "GROUP BY place HAVING count(*) = 1";
/// What describes a table of the save otherwise than any that ships, beside each of those.
constexpr const char* otherDescriptions =
    "SELECT made.rowid, had.rowid, made.sql, had.sql FROM shipped.sqlite_master AS made, kept.sqlite_master AS had "
    "WHERE NOT EXISTS (SELECT 1 FROM shipped.sqlite_master AS same WHERE "
    "(same.type, same.name, same.tbl_name, same.sql) IS (had.type, had.name, had.tbl_name, had.sql))";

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

/// Whether two texts are the same, but for a single bit at most.
bool AreNearlySame(const std::string& one, const std::string& other) {
  if (one.size() != other.size()) return false;
  int bits = 0;
  for (size_t i = 0; i < one.size(); ++i) bits += std::popcount(static_cast<unsigned char>(one[i] ^ other[i]));
  return bits <= 1;
}

/// Runs the statements that a query finds.
void RunAll(SqliteDatabase& save, const char* found) {
  std::vector<std::string> steps;
  save.ExecuteQuery(found, {}, [&](const SqlRow& row) { steps.push_back(row.Text(0)); });
  for (const std::string& step : steps) save.ExecuteScript(step);
}

}  // namespace

bool IsOfAnotherEdition(SqliteDatabase& save) {
  return ReadNumber(save, "PRAGMA main.user_version") != ReadNumber(save, "PRAGMA shipped.user_version");
}

bool LacksNames(SqliteDatabase& save) { return !FindLacking(save, "shipped", "main").empty(); }

void GiveNamesBack(SqliteDatabase& save) { RunAll(save, lostNames); }

void CheckNames(SqliteDatabase& save) {
  const std::string lacking = FindLacking(save, "shipped", "main");
  if (lacking.empty()) return;
  // An older edition has fewer names, but no others: none is ever taken away.
  const bool isOlder = IsOfAnotherEdition(save) && FindLacking(save, "main", "shipped").empty();
  if (!isOlder) throw SqliteDamage("there is no " + lacking);
}

void MendDescriptions(SqliteDatabase& both) {
  std::vector<SqlValues> damaged;
  both.ExecuteQuery(otherDescriptions, {}, [&](const SqlRow& row) {
    if (AreNearlySame(row.Text(2), row.Text(3))) damaged.push_back({row.Int64(0), row.Int64(1)});
  });
  for (const SqlValues& rows : damaged) {
    both.ExecuteNonQuery(
        "UPDATE kept.sqlite_master SET (type, name, tbl_name, sql) = (SELECT type, name, tbl_name, sql "
        "FROM shipped.sqlite_master WHERE rowid = ?) WHERE rowid = ?",
        rows);
  }
}

void AddWhatIsNew(SqliteDatabase& save) {
  for (const char* missing : {newTables, newColumns}) RunAll(save, missing);
  const int64_t edition = ReadNumber(save, "PRAGMA shipped.user_version");
  save.ExecuteNonQuery("PRAGMA main.user_version = " + std::to_string(edition));
  CheckNames(save);  // SQLite adds nothing to a table whose name is spelt in two ways
}

}  // namespace Zeph
