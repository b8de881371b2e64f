#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// What a server sent lies in a folder of its own, in the order of what ships: a file there takes the place of the
/// shipped one. Nowhere else does the game delete resources. Workers ask, too, and may outlast the game.
namespace Zeph::DownloadFolder {

void Use(std::filesystem::path shipped, std::filesystem::path downloads);
/// The place here of one in this folder or in what ships, or of a resource by its stored name; empty for any other.
std::filesystem::path Find(const std::filesystem::path& path);

// Deleting. What lies elsewhere stays, and that is no failure.

/// A folder; or, when some are to be spared, those directly below it.
bool DeleteFolder(const std::filesystem::path& path, const std::vector<std::string>& spared = {});
/// The files directly in a folder, up to one that can't be deleted.
void DeleteFiles(const std::filesystem::path& path, const std::vector<std::string>& spared);

}  // namespace Zeph::DownloadFolder
