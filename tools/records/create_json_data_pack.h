#pragma once

#include <filesystem>
#include <ostream>
#include <string_view>

/// Drafts records as in src/data/tables from what a database tells of its tables:
///
///   {"m_lamp": [{"name": "lamp_id", "type": "int", "data_type": "int unsigned", "null": false, "comment": ""}]}
///
/// Of the files in the folder only the drafts are touched, and those of other tables go. What is wrong is thrown
/// before anything is written.
namespace CreateJsonDataPack {

void CreateMasterDataPack(std::string_view json, const std::filesystem::path& outPath, std::ostream& log);
void CreateUserDataPack(std::string_view json, const std::filesystem::path& outPath, std::ostream& log);
void CreateResourcesDataPack(std::string_view json, const std::filesystem::path& outPath, std::ostream& log);

}  // namespace CreateJsonDataPack
