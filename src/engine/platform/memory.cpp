#include "engine/platform/memory.h"

#include <link.h>
#include <malloc.h>
#include <sys/mman.h>

namespace engine {
namespace {

/// Drops the pages of a library that are as they stand in its file.
int DropCode(dl_phdr_info* library, size_t, void*) {
  constexpr size_t pageSize = 4096;
  for (int i = 0; i < library->dlpi_phnum; ++i) {
    const auto& part = library->dlpi_phdr[i];
    if (part.p_type != PT_LOAD || part.p_flags & PF_W) continue;
    const size_t start = (library->dlpi_addr + part.p_vaddr) / pageSize * pageSize;
    madvise(reinterpret_cast<void*>(start), library->dlpi_addr + part.p_vaddr + part.p_memsz - start,
            MADV_DONTNEED);
  }
  return 0;
}

}  // namespace

/// Large blocks, pictures above all, go back as soon as they are free, and the threads that read them share their
/// room: by itself the library keeps 15 megabytes more.
void BeThrifty() {
  mallopt(M_MMAP_THRESHOLD, 128 * 1024);
  mallopt(M_ARENA_MAX, 2);
}

void ReturnMemory() {
  malloc_trim(0);
  dl_iterate_phdr(DropCode, nullptr);
}

}  // namespace engine
