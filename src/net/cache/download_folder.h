#pragma once

#include <filesystem>
#include <string>
#include <vector>

/// Files from a server lie in a folder of their own, under the same paths as shipped ones, whose place they take.
/// The game deletes resources only here. Worker threads may call this, too, even while the game ends.
namespace Zeph::DownloadFolder {

void Use(std::filesystem::path shipped, std::filesystem::path downloads);
/// Where a file lies, or would lie, in this folder: by its path here or in the package, or by its stored name.
/// Empty for any other path, and for one that leads through a link.
std::filesystem::path Find(const std::filesystem::path& path);

// These delete. A path outside of this folder is left alone, which isn't a failure.

/// Deletes files, and answers whether they are all gone.
bool Delete(const std::vector<std::string>& files);
/// Deletes a folder, or, when some are to be spared, the other folders directly in it.
bool DeleteFolder(const std::filesystem::path& path, const std::vector<std::string>& spared = {});
/// Deletes the files directly in a folder. Stops at one that can't be deleted.
void DeleteFiles(const std::filesystem::path& path, const std::vector<std::string>& spared);

}  // namespace Zeph::DownloadFolder
