#pragma once

#include <filesystem>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

namespace pack {

std::string ReadFile(const std::filesystem::path& file);
/// Refuses what isn't JSON, with the line.
nlohmann::json ReadJson(const std::filesystem::path& file);

void Write(const std::filesystem::path& file, std::string_view bytes);
/// Waits until the disk has a file. Before that it must not get its last name: after a power cut it could be empty.
void Sync(const std::filesystem::path& file);
/// Replaces a file as a whole: neither a kill nor a power cut leaves half of it under its name.
void WriteWhole(const std::filesystem::path& file, std::string_view bytes);

/// A digest of the bytes, to be used as a name.
std::string Digest(std::string_view bytes);

}  // namespace pack
