#include "pack/pack.h"

#include "pack/output.h"
#include "pack/plain_files.h"
#include "pack/textures.h"

namespace pack {

void Pack(const std::filesystem::path& content, const std::filesystem::path& package,
          const std::filesystem::path& cache) {
  Output output(package);
  CopyPlainFiles(content, output);
  PackTextures(content / "art", cache, output);
  output.Finish();
}

}  // namespace pack
