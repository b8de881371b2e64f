/*
 * Finds a shared library beside the running program and looks up one symbol in it.
 */
#include "engine/platform/module.h"

#include <dlfcn.h>

#include <filesystem>
#include <stdexcept>
#include <string>

namespace engine {

void* LoadModule(const char* name, const char* symbol) {
  // The link leads to the program's own file, so "a" becomes liba.so in its folder.
  const auto file =
      std::filesystem::read_symlink("/proc/self/exe").replace_filename(std::string("lib") + name + ".so");
  void* module = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
  void* found = module ? dlsym(module, symbol) : nullptr;
  if (!found) throw std::runtime_error(dlerror());
  return found;
}

}  // namespace engine
