#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "data/records/record.h"

namespace Zeph {

/// The row at which a database statement stands.
class SqlRow {
 public:
  enum class Type { Null, Integer, Real, Text };

  virtual ~SqlRow() = default;
  virtual int ColumnCount() const = 0;
  virtual std::string_view ColumnName(int index) const = 0;
  virtual Type ColumnType(int index) const = 0;
  virtual int64_t Int64(int index) const = 0;
  virtual double Double(int index) const = 0;
  virtual std::string Text(int index) const = 0;
};

/// Fills a row from the columns that the record knows. Those that are missing or null keep their defaults.
void ReadSql(const SqlRow& from, const Columns& columns, void* row);

/// while (statement.Step()) items.push_back(ReadSql<User_Item>(statement));
template <Record T>
T ReadSql(const SqlRow& from) {
  T row;
  ReadSql(from, TypeOf<T>().columns, &row);
  return row;
}

}  // namespace Zeph
