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

/// Teaches the engine the layers that this game's layouts name.
void NameLayers();
/// Does that, teaches it the pages, then opens a page; none means the first one.
void StartGame(engine::App& app, const std::string& pageName = {});
/// Instead of that, when somebody plays with this home already: says so, to him and to who called it.
void TellThatItIsOpen(engine::App& app);
/// The steps up to the first page wait only for one another: taken before there is a window, they cost no frames.
void ReachFirstPage(engine::App& app);
/// Whoever named the first page is a developer, and sees his tools.
bool IsDeveloping();

/// Sees to it that there is a player. A developer who passes the title by gets his data here, too.
engine::Routine LetPlayerIn();
/// An empty home gets its player.
void PlaceFirstPlayer();

}  // namespace Zeph
