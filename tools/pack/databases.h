#pragma once

#include <filesystem>

namespace pack {

class Output;
class ShippedTables;

/// The databases that players begin with: one set for whoever is new, and one, out of tables/played, for looking at
/// a game that somebody has played for a while.
void AddDatabases(const std::filesystem::path& tablesFolder, const ShippedTables& tables, Output& output);

}  // namespace pack
