#pragma once

#include <filesystem>
#include <string_view>

namespace pack {

class ShippedTables;

/// How the files begin that FollowStories writes.
inline constexpr std::string_view FOLLOWS = "# Follows from stories/";

/// Makes the tables that follow from stories/: nobody has to write down twice what a story is. They are kept beside
/// the others in tables/, for people to read.
void FollowStories(const std::filesystem::path& content, ShippedTables& tables);

}  // namespace pack
