#pragma once

#include <string>

namespace Zeph {

struct Sys_Version_Resource;

/// Unpacks archives that came from a server. An archive with a file that would lie outside of its folder is
/// refused.
namespace UtilZipFile {

/// Where the list of an archive's files is kept.
std::string GetJsonFile(const Sys_Version_Resource& record, bool isCrypt);

// Answer whether all of the archive lies in the folder now.

bool DoDecompression_FileBuffer(std::string zipBuffer, const std::string& outputFolder);
bool DoDecompression_File(const std::string& path, const std::string& outputFolder);

}  // namespace UtilZipFile
}  // namespace Zeph
