#pragma once

#include <vector>

namespace pack {

class Cache;
class Output;
struct Texture;

/// Draws the art into textures, and writes sprites.json: where each picture lies, and how it stretches.
void PackTextures(std::vector<Texture> textures, const Cache& cache, Output& output);

}  // namespace pack
