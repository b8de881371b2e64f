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

/// Compares a file with the size and the digest in the list of versions. Every file passes when the list has
/// neither.
bool CheckSum(const Sys_Version_Resource& listed, std::string_view bytes);
/// The same on a worker thread, for a resource's file at this place. Gives nothing when the file is wrong or
/// missing.
std::shared_ptr<Load<bool>> CheckSum(const std::string& fileName, const std::filesystem::path& place);

/// All files in the folders below a place of the download folder, without its snapshots.
std::vector<std::string> RecursiveGetCacheDirectory(const std::string& tempDir);
/// Deletes those files whose path from the download folder on matches.
void LocalFileDelete(const std::regex& unwanted);

}  // namespace KeptFiles
}  // namespace Zeph
