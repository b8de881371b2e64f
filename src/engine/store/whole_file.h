#pragma once

#include <filesystem>
#include <string_view>

namespace engine {

enum class Lasting {
  AtOnce,  // it's on the disk when the call returns
  Later,   // somebody calls KeepAll before he relies on it
};

/// Replaces a file as a whole: a kill at any moment leaves the old one or the new one. Answers whether there was
/// room for it.
bool WriteWhole(const std::filesystem::path& file, std::string_view content, Lasting lasting = Lasting::AtOnce);

/// Waits until all that was written is on the disk that holds a folder: for many files that takes as long as for
/// one.
bool KeepAll(const std::filesystem::path& folder);

}  // namespace engine
