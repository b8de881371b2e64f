#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>

namespace pack {

class Resources;

/// The faces of each figure, by its name: "lighthouse/shirube".
using FacesByName = std::map<std::string, std::set<std::string>>;

/// Adds the figures of all people in people.csv.
FacesByName AddPeople(const std::filesystem::path& content, Resources& resources);

}  // namespace pack
