#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>

namespace pack {

class Resources;

/// The faces of each figure, by its name: "lighthouse/shirube".
using FacesByName = std::map<std::string, std::set<std::string>>;

/// What is wrong with a face that somebody should make; empty when he can.
std::string FaceFault(const std::string& name, const std::set<std::string>& faces, const std::string& face);

/// Adds the figures of all people in people.csv.
FacesByName AddPeople(const std::filesystem::path& content, Resources& resources);

}  // namespace pack
