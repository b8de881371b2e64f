#pragma once

#include <filesystem>

namespace pack {

class Resources;

/// Adds the pictures that pages and stories ask for by name, as pictures.csv lists them.
void AddPictures(const std::filesystem::path& content, Resources& resources);

}  // namespace pack
