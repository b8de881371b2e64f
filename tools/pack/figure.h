#pragma once

#include <filesystem>
#include <set>
#include <string>

namespace pack {

/// The bundle of a person who can change his face and blink: "figure.png" and, where its parts lie, "figure.json".
std::string MakeFigure(const std::filesystem::path& drawing, const std::string& svg);

/// The faces of a drawing. One without several faces has only the calm one.
std::set<std::string> FacesOf(const std::filesystem::path& drawing, const std::string& svg);

}  // namespace pack
