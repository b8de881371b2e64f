#pragma once

#include <filesystem>

namespace pack {

class Resources;

/// Adds the films in the folder movie.
void AddMovies(const std::filesystem::path& content, Resources& resources);

}  // namespace pack
