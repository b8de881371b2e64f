#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "pack/people.h"

namespace pack {

class Resources;
class ShippedTables;

/// Checks the rules on which the game relies in its tables, so that a mistake is found here and not by a player.
void CheckTables(const std::filesystem::path& content, const ShippedTables& tables, const FacesByName& facesOf,
                 const std::map<std::string, std::string>& sheetOf, const Resources& resources);

}  // namespace pack
