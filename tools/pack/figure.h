#pragma once

#include <filesystem>
#include <set>
#include <string>

namespace pack {

/// The bundle of a person who can change his face and blink: "figure.png" and, where its parts lie, "figure.json".
std::string MakeFigure(const std::filesystem::path& drawing, const std::string& svg);

/// What he can show; who has a single face is calm.
std::set<std::string> FacesOf(const std::filesystem::path& drawing, const std::string& svg);

}  // namespace pack
