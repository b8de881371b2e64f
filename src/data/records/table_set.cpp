/*
 * Finds tables by name and replaces their rows. Each entry refers to rows that live elsewhere, so
 * giving it a new list changes the table itself.
 */
#include "data/records/table_set.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <utility>

#include "data/records/csv.h"

namespace Zeph {

const TableSet::Table& TableSet::Find(std::string_view name) const {
  const auto found =
      std::find_if(tables.begin(), tables.end(), [&](const Table& table) { return table.name == name; });
  if (found == tables.end()) throw std::runtime_error("There is no table " + std::string(name));
  return *found;
}

void TableSet::ReadCsvFile(std::string_view name, const std::filesystem::path& file) {
  const Table& table = Find(name);
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::runtime_error("There is no file " + file.string());
  // The whole file is read and checked before Take runs, so a text that throws leaves the old rows
  // in place.
  Take(table, ReadCsv(std::string(std::istreambuf_iterator<char>(stream), {}), file.string(), table.type));
}

// The table is const, but its rows are a reference and can still be assigned.
void TableSet::Take(const Table& table, AnyRows rows) { table.rows = std::move(rows); }

void TableSet::Place(const char* name, const RecordType& type, AnyRows& rows) {
  tables.push_back({name, type, rows});
}

}  // namespace Zeph
