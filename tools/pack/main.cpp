#include <exception>
#include <filesystem>
#include <iostream>

#include "pack/pack.h"

namespace fs = std::filesystem;

int main(int count, char** arguments) {
  if (count < 3 || count > 4) {
    std::cerr << "usage: pack CONTENT OUT [CACHE]\n";
    return 2;
  }
  try {
    // Without a slash at its end: things are put beside it.
    const fs::path out = (fs::absolute(arguments[2]) / "").lexically_normal().parent_path();
    pack::Pack(arguments[1], out, count > 3 ? fs::path(arguments[3]) : out.parent_path() / "pack-cache");
  } catch (const std::exception& fault) {
    std::cerr << "pack: " << fault.what() << '\n';
    return 1;
  }
}
