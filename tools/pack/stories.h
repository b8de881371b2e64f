#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "pack/people.h"

namespace pack {

class Output;
class Resources;

/// The scripts that stories/stories.csv lists, and the list of what each of them needs to be loaded. Comes after
/// everything that a story can show or play.
void AddStories(const std::filesystem::path& content, const FacesByName& facesOf,
                const std::map<std::string, std::string>& sheetOf, Resources& resources, Output& output);

}  // namespace pack
