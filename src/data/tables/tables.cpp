#include "data/records/record.h"
#include "data/tables/master_tables.h"
#include "data/tables/user_tables.h"
#include "net/cache/util_security.h"

namespace Zeph {

/// Defined here alone, where the sets are made: their headers are in many sources, and none of them needs to know
/// how to make a row of every record.
template <class T>
Rows<T> TableSet::Add(const char* name, AnyRows& place) {
  Place(name, TypeOf<T>(), place);
  return {};
}

MasterTables::MasterTables() = default;
MasterTables::~MasterTables() = default;

std::string MasterTables::FileName(const std::string& table) { return UtilSecurity::GetMD5Value(table); }

UserTables::UserTables() = default;
UserTables::~UserTables() = default;

}  // namespace Zeph
