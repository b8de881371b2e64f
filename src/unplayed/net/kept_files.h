#pragma once

#include <filesystem>
#include <memory>
#include <regex>
#include <string>
#include <string_view>
#include <vector>

#include "net/cache/load.h"

namespace Zeph {

struct Sys_Version_Resource;

/// The files that a server sends, and whether they are what they should be.
namespace KeptFiles {

/// By the size and the digest that the list of versions gives a stored file. Where it gives none, every file is
/// right.
bool CheckSum(const Sys_Version_Resource& listed, std::string_view bytes);
/// The same beside the game, for a resource's file wherever it lies now: none comes when it isn't right or isn't
/// there.
std::shared_ptr<Load<bool>> CheckSum(const std::string& fileName, const std::filesystem::path& place);

/// All files in the folders below a place of the download folder, without its snapshots.
std::vector<std::string> RecursiveGetCacheDirectory(const std::string& tempDir);
/// Deletes those files whose path from the download folder on matches.
void LocalFileDelete(const std::regex& unwanted);

}  // namespace KeptFiles
}  // namespace Zeph
