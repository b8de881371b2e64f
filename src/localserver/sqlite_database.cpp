#include "localserver/sqlite_database.h"

#include <sqlite3.h>

#include <algorithm>

#include "data/records/sql.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;

/// For somebody else who has the same files open.
constexpr int PATIENCE_MILLISECONDS = 2000;

/// Only what is read can show damage. A disk that fails to write says nothing of what lies there.
bool IsDamage(int fault) {
  switch (fault) {
    case SQLITE_IOERR_READ:
    case SQLITE_IOERR_SHORT_READ:
    case SQLITE_IOERR_CORRUPTFS:
      return true;
    default:
      return (fault & 0xFF) == SQLITE_CORRUPT || fault == SQLITE_NOTADB;
  }
}

[[noreturn]] void Fail(sqlite3* connection, const std::string& failed = {}, const std::string& where = {}) {
  const std::string reason = where + sqlite3_errmsg(connection);
  if (IsDamage(sqlite3_extended_errcode(connection))) throw SqliteDamage(reason, failed);
  throw SqliteException(reason, failed);
}

class Statement : public SqlRow {
 public:
  Statement(sqlite3* database, const std::string& sql, const SqlValues& values) : connection(database) {
    sqlite3_stmt* prepared = nullptr;
    const int result = sqlite3_prepare_v2(connection, sql.data(), static_cast<int>(sql.size()), &prepared, nullptr);
    statement.reset(prepared);
    // A file that is whole has all that this game asks for.
    if (result == SQLITE_ERROR) throw SqliteDamage(sqlite3_errmsg(connection));
    Check(result);
    int place = 0;
    for (const auto& value : values) Bind(++place, value);
  }

  /// False after the last row.
  bool Step() {
    const int result = sqlite3_step(statement.get());
    if (result != SQLITE_DONE && result != SQLITE_ROW) Fail(connection, "Could not execute SQL statement. ");
    return result == SQLITE_ROW;
  }

  int ColumnCount() const override { return sqlite3_column_count(statement.get()); }
  std::string_view ColumnName(int index) const override { return sqlite3_column_name(statement.get(), index); }
  Type ColumnType(int index) const override {
    switch (sqlite3_column_type(statement.get(), index)) {
      case SQLITE_NULL:
        return Type::Null;
      case SQLITE_INTEGER:
        return Type::Integer;
      case SQLITE_FLOAT:
        return Type::Real;
      default:
        return Type::Text;
    }
  }
  int64_t Int64(int index) const override { return sqlite3_column_int64(statement.get(), index); }
  double Double(int index) const override { return sqlite3_column_double(statement.get(), index); }
  std::string Text(int index) const override {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), index));
    return {text ? text : "", static_cast<size_t>(sqlite3_column_bytes(statement.get(), index))};
  }

 private:
  void Bind(int place, const std::variant<int64_t, std::string>& value) {
    if (const auto* text = std::get_if<std::string>(&value)) {
      const int size = static_cast<int>(text->size());
      return Check(sqlite3_bind_text(statement.get(), place, text->data(), size, SQLITE_TRANSIENT));
    }
    Check(sqlite3_bind_int64(statement.get(), place, std::get<int64_t>(value)));
  }
  void Check(int result) const {
    if (result != SQLITE_OK) Fail(connection);
  }

  sqlite3* const connection;
  std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement{nullptr, sqlite3_finalize};
};

}  // namespace

std::vector<fs::path> SqliteDatabase::FilesIn(const fs::path& folder) {
  return {folder / "zeph_user.db", folder / "zeph_history.db", folder / "zeph_user_common.db"};
}

SqliteDatabase::SqliteDatabase(const std::vector<fs::path>& files, Missing missing)
    : connection(nullptr, [](sqlite3* opened) { sqlite3_close(opened); }) {
  const int flags = SQLITE_OPEN_READWRITE | (missing == Missing::IsMade ? SQLITE_OPEN_CREATE : 0);
  sqlite3* opened = nullptr;
  const int result = sqlite3_open_v2(files.front().c_str(), &opened, flags, nullptr);
  connection.reset(opened);
  if (result != SQLITE_OK) Fail(opened, "Could not open database file: ", files.front().string() + ": ");
  sqlite3_busy_timeout(opened, PATIENCE_MILLISECONDS);
  for (size_t i = 1; i < files.size(); ++i) {
    ExecuteNonQuery("ATTACH ? AS " + files[i].stem().string(), {files[i].string()});
  }
  // Only with a journal of this kind is a transaction over several files a whole. This reads each file, too.
  ExecuteNonQuery("PRAGMA journal_mode = DELETE");
}

void SqliteDatabase::ExecuteQuery(const std::string& sql, const SqlValues& values,
                                  const std::function<void(const SqlRow&)>& found) {
  Statement statement(connection.get(), sql, values);
  while (statement.Step()) found(statement);
}

void SqliteDatabase::ExecuteNonQuery(const std::string& sql, const SqlValues& values) {
  ExecuteQuery(sql, values, [](const SqlRow&) {});
}

void SqliteDatabase::ExecuteScript(const std::string& text) {
  const int result = sqlite3_exec(connection.get(), text.c_str(), nullptr, nullptr, nullptr);
  if (result == SQLITE_ERROR) throw SqliteDamage(sqlite3_errmsg(connection.get()));  // as above
  if (result != SQLITE_OK) Fail(connection.get());
}

void SqliteDatabase::Attach(const std::string& name, std::string_view content) {
  ExecuteNonQuery("ATTACH ':memory:' AS " + name);
  auto* const bytes = static_cast<unsigned char*>(sqlite3_malloc64(content.size()));
  if (!bytes) throw SqliteException("There is no room for " + name);
  std::ranges::copy(content, bytes);
  const auto size = static_cast<sqlite3_int64>(content.size());
  constexpr unsigned flags = SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_READONLY;
  if (sqlite3_deserialize(connection.get(), name.c_str(), bytes, size, size, flags) != SQLITE_OK) {
    Fail(connection.get());
  }
}

std::string SqliteDatabase::Content(const std::string& name) {
  sqlite3_int64 size = 0;
  const std::unique_ptr<unsigned char, void (*)(void*)> bytes(
      sqlite3_serialize(connection.get(), name.c_str(), &size, 0), sqlite3_free);
  if (!bytes) Fail(connection.get());
  return {reinterpret_cast<const char*>(bytes.get()), static_cast<size_t>(size)};
}

void SqliteDatabase::Check() {
  ExecuteQuery("PRAGMA quick_check(1)", {}, [](const SqlRow& result) {
    if (result.Text(0) != "ok") throw SqliteDamage(result.Text(0));
  });
}

void SqliteDatabase::Transaction(const std::function<void()>& steps) {
  ExecuteNonQuery("BEGIN");
  try {
    steps();
    ExecuteNonQuery("COMMIT");
  } catch (...) {
    // After some errors, a full disk for one, it has been rolled back already.
    if (!sqlite3_get_autocommit(connection.get())) ExecuteNonQuery("ROLLBACK");
    throw;
  }
}

}  // namespace Zeph
