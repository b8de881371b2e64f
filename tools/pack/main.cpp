#include <malloc.h>

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <iostream>
#include <string>

#include "pack/pack.h"
#include "pack/parallel.h"

namespace fs = std::filesystem;

namespace {

/// Every shadow of a drawing takes some ten sheets of memory for a moment, which would each be cleared anew. And
/// the drawing library would share each shadow out among all cores, though they are busy with other drawings.
void PrepareToDraw() {
  setenv("RAYON_NUM_THREADS", std::to_string(std::max<size_t>(1, pack::Workers() / 4)).c_str(), 0);
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, INT_MAX);
  mallopt(M_TOP_PAD, 64 << 20);
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3 || count > 4) {
    std::cerr << "usage: pack CONTENT OUT [CACHE]\n";
    return 2;
  }
  PrepareToDraw();
  try {
    // Without a slash at its end: things are put beside it.
    const fs::path out = (fs::absolute(arguments[2]) / "").lexically_normal().parent_path();
    pack::Pack(arguments[1], out, count > 3 ? fs::path(arguments[3]) : out.parent_path() / "pack-cache");
  } catch (const std::exception& fault) {
    std::cerr << "pack: " << fault.what() << '\n';
    return 1;
  }
}
