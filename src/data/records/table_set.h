#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "data/records/rows.h"

/// A table of a set: TABLE(m_Quest, m_quest) is the member Rows<m_Quest> m_quest, which the set finds by its name,
/// too.
#define TABLE(Type, name) Rows<Type> name = Add<Type>(#name, name)

namespace Zeph {

struct RecordType;

/// Tables that have names.
class TableSet {
 public:
  struct Table {
    std::string name;
    const RecordType& type;
    AnyRows& rows;
  };

  TableSet() = default;
  virtual ~TableSet() = default;
  TableSet(const TableSet&) = delete;
  TableSet& operator=(const TableSet&) = delete;

  /// In the order in which they are declared.
  const std::vector<Table>& Tables() const { return tables; }
  /// Throws when there is none of this name.
  const Table& Find(std::string_view name) const;

  /// Fills any table from a file of comma-separated values. Throws what is wrong with it.
  void ReadCsvFile(std::string_view name, const std::filesystem::path& file);

 protected:
  virtual void Take(const Table& table, AnyRows rows);

  template <class T>
  Rows<T> Add(const char* name, AnyRows& place);

  void Place(const char* name, const RecordType& type, AnyRows& rows);

 private:
  std::vector<Table> tables;
};

}  // namespace Zeph
