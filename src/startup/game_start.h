#pragma once

#include <filesystem>
#include <string>

namespace engine {
class App;
class Routine;
}  // namespace engine

namespace Zeph {

/// The folder of what ships with the game, beside the program.
std::filesystem::path PackageFolder();
/// The folder of the player's data.
std::filesystem::path HomeFolder();

/// Teaches the engine the layers that this game's layouts name.
void NameLayers();
/// Calls NameLayers and begins the game. The name of a page is a developer's: he comes to it without the title.
void StartGame(engine::App& app, const std::string& pageName = {});
/// Call this instead when the game is open already with the same home folder: it says so on the screen and in the
/// log.
void TellThatItIsOpen(engine::App& app);
/// Runs frames until the first page is there. Called before there is a window, it makes the start faster, since
/// these frames needn't be shown. Throws where the window would stay empty.
void ReachFirstPage(engine::App& app);
/// Whether the game was started with the name of a page. Then the tools for developers are shown.
bool IsDeveloping();

/// Makes sure that there is a player. When a developer skips the title, this also loads the player's data.
engine::Routine LetPlayerIn();
/// Puts the databases of a new player into an empty home. A worker waits for the disk.
engine::Routine PlaceFirstPlayer();

}  // namespace Zeph
