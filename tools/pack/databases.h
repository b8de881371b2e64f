#pragma once

#include <filesystem>

namespace pack {

class Output;
class ShippedTables;

/// Writes the databases with which players begin: a set for new players, and a set made from tables/played, with
/// which developers see a game that has been played for a while.
void AddDatabases(const std::filesystem::path& tablesFolder, const ShippedTables& tables, Output& output);

}  // namespace pack
