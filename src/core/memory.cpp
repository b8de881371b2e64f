#include "core/memory.h"

#include <malloc.h>

#include "engine/render/texture.h"

namespace Zeph::Memory {

// No bundle outlives its use so far: there is nothing to clean.
void CleanCache() {}

void UnloadUnusedAssets() { engine::Texture::FreeUnused(); }

void Collect() { malloc_trim(0); }

}  // namespace Zeph::Memory
