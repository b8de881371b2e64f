#include "core/memory.h"

#include <malloc.h>

#include "engine/pictures/texture.h"

namespace Zeph::Memory {

// Every bundle came with the game: none was downloaded that could be downloaded again.
void CleanCache() {}

void UnloadUnusedAssets() { engine::Texture::FreeUnused(); }

void Collect() { malloc_trim(0); }

}  // namespace Zeph::Memory
