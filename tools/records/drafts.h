#pragma once

#include <filesystem>
#include <ostream>
#include <string_view>

/// Drafts records as in src/data/tables from what a database tells of its tables:
///
///   {"m_lamp": [{"name": "lamp_id", "type": "int", "data_type": "int unsigned", "null": false, "comment": ""}]}
namespace records {

/// `kind` is "master", "user" or "resources". Of the files in the folder it touches only its own drafts, and those
/// of other tables go. Throws what is wrong before anything is written.
void Draft(std::string_view kind, std::string_view tables, const std::filesystem::path& folder, std::ostream& told);

}  // namespace records
