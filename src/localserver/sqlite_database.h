#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;

namespace Zeph {

class SqlRow;

class SqliteException : public std::runtime_error {
 public:
  explicit SqliteException(const std::string& why, const std::string& failed = {})
      : runtime_error(failed + why), reason(why) {}

  /// Without what has failed, for whoever says that himself.
  std::string reason;
};

/// The file looks damaged. Whoever wants to be sure looks twice.
class SqliteDamage : public SqliteException {
 public:
  using SqliteException::SqliteException;
};

/// A disk or a share may fail for a moment: only what a second look finds, too, is damage.
template <class Reading>
auto LookTwice(const Reading& reading) {
  try {
    return reading();
  } catch (const SqliteDamage&) {
    return reading();
  }
}

/// The values for a statement's question marks. Never build a statement out of a player's texts.
using SqlValues = std::vector<std::variant<int64_t, std::string>>;

/// Databases behind one connection. A transaction covers them all: whatever ends the game in the middle, all of it
/// is on the disk or nothing.
///
/// Whatever goes wrong throws a SqliteException: no failure looks like a short result.
class SqliteDatabase {
 public:
  enum class Missing { IsAnError, IsMade };

  /// The files of a player, of which the first is the main one.
  static std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder);

  /// Where tables of two files have the same name, the file's name without its ending tells them apart.
  explicit SqliteDatabase(const std::vector<std::filesystem::path>& files, Missing missing = Missing::IsAnError);

  void ExecuteQuery(const std::string& sql, const SqlValues& values,
                    const std::function<void(const SqlRow&)>& found);
  void ExecuteNonQuery(const std::string& sql, const SqlValues& values = {});
  /// Many statements, as a file holds them.
  void ExecuteScript(const std::string& text);

  /// Puts a database that lies in memory beside the others, to be read.
  void Attach(const std::string& name, std::string_view content);

  /// What the file of one of the databases holds: the main one's by the name "main".
  std::string Content(const std::string& name);

  /// Throws SqliteDamage unless all pages are sound.
  void Check();

  /// When a step throws, none of them has happened.
  void Transaction(const std::function<void()>& steps);

 private:
  std::unique_ptr<sqlite3, void (*)(sqlite3*)> connection;
};

}  // namespace Zeph
