#include "engine/video/movie_decoder.h"

#include <dlfcn.h>

#include <filesystem>
#include <stdexcept>

namespace engine {

const MovieDecoder& MovieDecoder::Load() {
  // Stays loaded: its libraries keep threads' data that can't be taken away.
  static const MovieDecoder& decoder = [&]() -> const MovieDecoder& {
    const auto file = std::filesystem::read_symlink("/proc/self/exe").replace_filename("libmovies.so");
    void* module = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
    void* found = module ? dlsym(module, "movieDecoder") : nullptr;
    if (!found) throw std::runtime_error(dlerror());
    return *static_cast<const MovieDecoder*>(found);
  }();
  return decoder;
}

}  // namespace engine
