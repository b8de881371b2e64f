#pragma once

#include <filesystem>

namespace pack {

class Resources;

/// The figures of everybody whom people.csv lists.
void AddPeople(const std::filesystem::path& content, Resources& resources);

}  // namespace pack
