#pragma once

#include <filesystem>
#include <string>

namespace engine {
class App;
class Routine;
}  // namespace engine

namespace Zeph {

/// What ships lies beside the program.
std::filesystem::path PackageFolder();
/// Where this player's things are kept.
std::filesystem::path HomeFolder();

/// Teaches the engine this game's layers and pages, then opens a page; none means the first one.
void StartGame(engine::App& app, const std::string& pageName = {});
/// Whoever named the first page is a developer, and sees his tools.
bool IsDeveloping();

/// Reads the player's data, which the title will ask for when there is one, and shows them when the tables are
/// there.
engine::Routine LetPlayerIn();

}  // namespace Zeph
