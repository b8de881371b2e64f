#pragma once

#include <map>
#include <string>

namespace pack {

class Resources;
class ShippedTables;

/// What the game takes for granted of its tables. Whoever breaks it hears of it here, and not a player before an
/// empty page.
void CheckTables(const ShippedTables& tables, const std::map<std::string, std::string>& sheetOf,
                 const Resources& resources);

}  // namespace pack
