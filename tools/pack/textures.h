#pragma once

#include <filesystem>

namespace pack {

class Cache;
class Output;

/// Draws the art into textures, and writes sprites.json: where each picture lies, and how it stretches.
void PackTextures(const std::filesystem::path& art, Cache& cache, Output& output);

}  // namespace pack
