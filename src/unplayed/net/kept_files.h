#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <regex>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "net/cache/load.h"

namespace Zeph {

struct Sys_Version_Resource;

/// The files that a server sends, and whether they are what they should be.
namespace KeptFiles {

/// How much of a resource's file is taken before it is surely wrong.
uint64_t MostBytes(const std::string& fileName);
/// Compares a file with the size and the digest in the list of versions. Every file passes when the list has
/// neither.
bool CheckSum(const Sys_Version_Resource& listed, std::string_view bytes);
/// The same on a worker thread, for a resource's file at this place. Gives nothing when the file is wrong or
/// missing.
std::shared_ptr<Load<bool>> CheckSum(const std::string& fileName, const std::filesystem::path& place);

/// Reads what is kept of the listed files, one after the other, and names the damaged ones in the log. A newer list
/// of versions waits for its end.
Routine CheckLocalMd5();
/// The last check has come to its end.
inline bool isCheckedLocalFile = false;

/// All files in the folders below a place of the download folder, without its snapshots.
std::vector<std::string> RecursiveGetCacheDirectory(const std::string& tempDir);
/// Whether a file ships, under its stored name or under just this one.
bool IsLocalFile(const std::string& path, bool isCrypt);

/// Deletes those files of the temporary folder whose path from there on matches.
void LocalFileDelete(const std::regex& unwanted);
/// Folders, each with the name of a file in it that is to go.
inline std::map<std::string, std::string> deleteCacheDictionary;
/// Deletes what is in the dictionary, under the digests of the names, and empties it.
void NotExistFilesDelete();

}  // namespace KeptFiles
}  // namespace Zeph
