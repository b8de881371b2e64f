#pragma once

#include <filesystem>

namespace pack {

class Resources;

/// The films in the folder movie.
void AddMovies(const std::filesystem::path& content, Resources& resources);

}  // namespace pack
