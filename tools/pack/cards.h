#pragma once

#include <filesystem>

namespace pack {

class Resources;
class ShippedTables;

/// Adds the pictures of the partner cards. An awakened card has those of its first form.
void AddCards(const ShippedTables& tables, const std::filesystem::path& content, Resources& resources);

}  // namespace pack
