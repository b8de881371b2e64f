#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace pack {

class Output;
class Resources;

/// Adds the cue sheets that sound/sheets.csv lists. Answers in which sheet each cue lies.
std::map<std::string, std::string> AddSounds(const std::filesystem::path& content, Resources& resources,
                                             Output& output);

}  // namespace pack
