#include "engine/platform/memory.h"

#include <malloc.h>

namespace engine {

/// Large blocks, pictures above all, go back as soon as they are free, and the threads that read them share their
/// room: by itself the library keeps 15 megabytes more.
void BeThrifty() {
  mallopt(M_MMAP_THRESHOLD, 128 * 1024);
  mallopt(M_ARENA_MAX, 2);
}

void ReturnMemory() { malloc_trim(0); }

}  // namespace engine
