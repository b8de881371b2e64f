#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>

namespace pack {

class Resources;

/// What each figure can show, by its name: "lighthouse/shirube".
using FacesByName = std::map<std::string, std::set<std::string>>;

/// The figures of everybody whom people.csv lists.
FacesByName AddPeople(const std::filesystem::path& content, Resources& resources);

}  // namespace pack
