/*
 * Hands each .webm file of the content's movie folder to Resources as a sound whose name ends in
 * .usm, together with a function that reads it.
 */
#include "pack/movies.h"

#include <string>

#include "pack/files.h"
#include "pack/refusal.h"
#include "pack/resources.h"

namespace pack {

namespace fs = std::filesystem;

void AddMovies(const fs::path& content, Resources& resources) {
  if (!fs::exists(content / "movie")) return;
  for (const auto& entry : fs::directory_iterator(content / "movie")) {
    const fs::path& file = entry.path();
    if (file.extension() != ".webm") continue;
    // These four bytes open an EBML document, the container that WebM is built on. The film's
    // bytes aren't kept; the function below reads the file anew.
    if (!ReadFile(file).starts_with("\x1a\x45\xdf\xa3")) throw Refusal(file.string() + ": isn't a WebM film");
    // The opening lies by itself, the films of the stories in a folder.
    std::string name = "movie/" + file.stem().string() + ".usm";
    if (!IsBuiltIn(name)) name = "movie/novel/" + file.stem().string() + ".usm";
    resources.Add({file.string() + ": ", name, Kind::SOUND, [file] { return ReadFile(file); }});
  }
}

}  // namespace pack
