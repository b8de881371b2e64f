#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "pack/people.h"

namespace pack {

class Output;
class Resources;

/// Adds the scripts that stories/stories.csv lists, and the list of what each of them loads. Everything that a
/// story can show or play has to be added before.
void AddStories(const std::filesystem::path& content, const FacesByName& facesOf,
                const std::map<std::string, std::string>& sheetOf, Resources& resources, Output& output);

}  // namespace pack
