#pragma once

#include <memory>
#include <string>
#include <utility>

#include "core/engine.h"
#include "data/records/record.h"
#include "data/records/rows.h"
#include "localserver/sqlite_database.h"

namespace Zeph {

class LocalDatabase;

/// One table of the player's databases. Objects are cheap: make one where it is needed.
class DAOBase {
 public:
  /// Ends the request: nothing of it is stored, and the player is told why.
  [[noreturn]] static void ThrowException(const std::string& message);
  /// Tells the player that something is wrong. Unlike ThrowException it returns.
  static void ShowError(const std::string& message, Action action = {});

  void DeleteAll() const;

 protected:
  explicit DAOBase(std::string table);

  /// See LocalDatabase::Read.
  AnyRows Read(const RecordType& type, const std::string& condition, const SqlValues& values) const;
  /// Runs a whole statement, which changes this table.
  void Write(const std::string& sql, const SqlValues& values) const;

  const std::string tableName;

 private:
  const std::shared_ptr<LocalDatabase> database;
};

/// The same, for a table whose record is known.
template <Record T>
class DAOTable : public DAOBase {
 public:
  explicit DAOTable(std::string table) : DAOBase(std::move(table)) {}

  Rows<T> GetAll() const { return Read({}); }

 protected:
  Rows<T> Read(const std::string& condition, const SqlValues& values = {}) const {
    return Rows<T>(DAOBase::Read(TypeOf<T>(), condition, values));
  }
};

}  // namespace Zeph
