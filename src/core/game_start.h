#pragma once

#include <filesystem>
#include <string>

namespace engine {
class App;
}

namespace Zeph {

/// What ships lies beside the program.
std::filesystem::path PackageFolder();
/// Where this player's things are kept.
std::filesystem::path HomeFolder();

/// Teaches the engine this game's layers and pages, then opens a page; none means the first one.
void StartGame(engine::App& app, const std::string& pageName = {});

}  // namespace Zeph
