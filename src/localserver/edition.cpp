#include "localserver/edition.h"

#include <utility>
#include <vector>

#include "data/records/sql.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/package.h"
#include "localserver/sqlite_database.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;
using engine::App;
using engine::Attempt;
using engine::Package;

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

/// Runs the statements that a query finds.
void RunAll(SqliteDatabase& save, const char* found) {
  std::vector<std::string> steps;
  save.ExecuteQuery(found, {}, [&](const SqlRow& row) { steps.push_back(row.Text(0)); });
  for (const std::string& step : steps) save.ExecuteScript(step);
}

/// The pack tool writes a number into each schema that ships, and another one after any change.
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

std::string ShippedName(const std::string& profile, const fs::path& file) {
  return "databases/" + profile + "/" + file.filename().string();
}

}  // namespace

void AddWhatIsNew(SqliteDatabase& save) {
  for (const char* missing : {newTables, newColumns}) RunAll(save, missing);
  const int64_t edition = ReadNumber(save, "PRAGMA shipped.user_version");
  save.ExecuteNonQuery("PRAGMA main.user_version = " + std::to_string(edition));
  CheckNames(save);  // SQLite adds nothing to a table whose name is spelt in two ways
}

std::string ReadShipped(const Package& package, const std::string& profile, const fs::path& file) {
  const std::string shipped = ShippedName(profile, file);
  auto content = package.Read(shipped);
  if (!content) throw SqliteException("There is no " + shipped);
  try {
    SqliteDatabase copy({":memory:"});
    copy.Attach("shipped", *content);
    copy.Check();
  } catch (const SqliteDamage& damage) {
    throw SqliteException(shipped + ": " + damage.what());
  }
  return *std::move(content);
}

bool IsShippedWhole(const fs::path& file) {
  return Attempt("What the game brings along", [&] {
    const Package& package = App::Get().package;
    SqliteDatabase both({":memory:"});
    both.Attach("new", ReadShipped(package, "new", file));
    if (!package.Has(ShippedName("played", file))) return;
    both.Attach("played", ReadShipped(package, "played", file));
    both.ExecuteQuery("SELECT sql FROM new.sqlite_master EXCEPT SELECT sql FROM played.sqlite_master", {},
                      [](const SqlRow& row) { throw SqliteException("Only one profile has " + row.Text(0)); });
  });
}

void BesideShipped(SqliteDatabase& save, const std::string& content, const std::function<void()>& steps) {
  save.Attach("shipped", content);
  const auto leave = [&] { save.ExecuteNonQuery("DETACH shipped"); };
  try {
    steps();
  } catch (...) {
    leave();
    throw;
  }
  leave();
}

void BringUpToDate(SqliteDatabase& save, const fs::path& file) {
  bool isEmpty = true;
  save.ExecuteQuery("SELECT 1 FROM sqlite_master", {}, [&](const SqlRow&) { isEmpty = false; });
  if (isEmpty) throw SqliteDamage(file.string() + " is empty");  // no edition has made such a one
  std::string shipped;
  const auto read = [&](const char* profile) {
    return Attempt("Comparing " + file.string(), [&] { shipped = ReadShipped(App::Get().package, profile, file); });
  };
  // The other profile tells at least whether something is lacking. Without both, his own may be whole.
  if (!read("new") && !read("played")) return;
  BesideShipped(save, shipped, [&] {
    const bool lacksNames = !FindLacking(save, "shipped", "main").empty();
    if (lacksNames && !IsShippedWhole(file)) throw SqliteDamage("Nobody knows what " + file.string() + " lacks");
    CheckNames(save);
    if (IsOfAnotherEdition(save)) save.Transaction([&] { AddWhatIsNew(save); });
  });
}

}  // namespace Zeph
