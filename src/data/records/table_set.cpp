#include "data/records/table_set.h"

#include <algorithm>
#include <stdexcept>

namespace Zeph {

const TableSet::Table& TableSet::Find(std::string_view name) const {
  const auto found =
      std::find_if(tables.begin(), tables.end(), [&](const Table& table) { return table.name == name; });
  if (found == tables.end()) throw std::runtime_error("There is no table " + std::string(name));
  return *found;
}

void TableSet::Place(const char* name, const RecordType& type, AnyRows& rows) {
  tables.push_back({name, type, rows});
}

}  // namespace Zeph
