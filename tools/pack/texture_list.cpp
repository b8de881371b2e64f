/*
 * Reads textures.json into a list of textures with measured drawings, and refuses the content
 * where files, names or sizes don't fit. ListReader goes over the entries twice: it first collects
 * the files that are named in full, then builds the textures, so that a pattern can't catch a file
 * which a later entry names. All entries share one table of owners, which keeps a name from
 * standing for two pictures.
 */
#include "pack/texture_list.h"

#include <fnmatch.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "engine/store/json.h"
#include "pack/files.h"
#include "pack/refusal.h"
#include "pack/xml.h"

namespace pack {

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

std::vector<std::string> DrawingsBelow(const fs::path& art) {
  std::vector<std::string> files;
  for (const auto& entry : fs::recursive_directory_iterator(art)) {
    if (entry.path().extension() == ".svg") files.push_back(entry.path().lexically_relative(art).generic_string());
  }
  // A folder is listed in no fixed order. Sorted, the same art gives the same order of drawings in
  // each run.
  std::sort(files.begin(), files.end());
  return files;
}

std::string Measure(int width, int height) { return std::to_string(width) + " x " + std::to_string(height); }

// Good for one reading: Read moves the finished textures out, and the owners stay filled.
class ListReader {
 public:
  explicit ListReader(const fs::path& folder)
      : art(folder),
        list(folder / "textures.json"),
        partList(folder / "interface/parts.json"),
        parts(ReadJson(partList)),
        files(DrawingsBelow(folder)) {}

  std::vector<Texture> Read() {
    const json entries = ReadJson(list);
    // Declared outside the try, so that the handler can still name the entry at which the JSON
    // failed.
    std::string where;
    try {
      // This pass has to end before the first ReadEntry, because FilesNamed asks namedInFull about
      // the files of all entries.
      for (const auto& [path, entry] : entries.items()) {
        where = Where(path);
        for (const std::string file : entry.at("files")) namedInFull.insert(file);
      }
      for (const auto& [path, entry] : entries.items()) {
        where = Where(path);
        ReadEntry(path, entry.at("scale"), entry.at("files"));
        if (entry.contains("names")) ReadNames(textures.back(), entry["names"]);
      }
    } catch (const json::exception& fault) {
      throw Refusal(where + "an entry needs a \"scale\" and a list of \"files\"; " + fault.what());
    }
    return std::move(textures);
  }

 private:
  std::string Where(const std::string& path) const { return list.string() + ": \"" + path + "\": "; }

  void ReadEntry(const std::string& path, double scale, const std::vector<std::string>& patterns) {
    std::vector<Drawing> drawings;
    for (const auto& pattern : patterns) {
      for (const auto& file : FilesNamed(pattern, Where(path))) {
        drawings.push_back(ReadDrawing(file, scale, Where(path)));
      }
    }
    const size_t star = path.find('*');
    if (star == path.npos) {
      textures.push_back({Where(path), path, scale, std::move(drawings), {}});
      return;
    }
    for (auto& drawing : drawings) {
      std::string own = path;
      own.replace(star, 1, drawing.name);
      textures.push_back({Where(path), own, scale, {}, {}});
      textures.back().drawings.push_back(std::move(drawing));
    }
  }

  void ReadNames(Texture& texture, const std::map<std::string, std::string>& names) {
    for (const auto& [name, meant] : names) {
      if (std::ranges::find(texture.drawings, meant, &Drawing::name) == texture.drawings.end()) {
        throw Refusal(texture.entry + "\"" + name + "\" would be \"" + meant + "\", which isn't among its files");
      }
      // A further name takes its place among the owners like a drawing's own, so it can't be the
      // name of another picture either.
      Own(name, meant, texture.entry);
    }
    texture.names = names;
  }

  void Own(const std::string& name, const std::string& file, const std::string& where) {
    // The same file taken up twice is refused too, since emplace fails for a name that is there,
    // whatever file stands behind it.
    const auto [other, isNew] = owners.emplace(name, file);
    if (isNew) return;
    throw Refusal(where + "\"" + file + "\" would be a second picture \"" + name + "\" beside \"" + other->second +
                  "\"; a name stands for one picture in the whole package");
  }

  /// A file that an entry names in full is only there, whatever patterns it matches.
  std::vector<std::string> FilesNamed(const std::string& pattern, const std::string& where) const {
    std::vector<std::string> named;
    for (const auto& file : files) {
      const bool isMeant = file == pattern || (!namedInFull.contains(file) &&
                                               fnmatch(pattern.c_str(), file.c_str(), FNM_PATHNAME) == 0);
      if (isMeant) named.push_back(file);
    }
    if (named.empty()) throw Refusal(where + "\"" + pattern + "\" names no drawing in " + art.string());
    return named;
  }

  Drawing ReadDrawing(const std::string& file, double scale, const std::string& where) {
    Drawing drawing{.name = fs::path(file).stem(), .file = art / file, .svg = ReadFile(art / file)};
    // The name is the file's stem without its folder, so "a/sun.svg" and "b/sun.svg" can't both be
    // used.
    Own(drawing.name, file, where);
    drawing.body = SizeOfDrawing(drawing.file, drawing.svg);
    // Pixels come from the whole drawing, so this stands before ReadPart, which may replace the
    // body by a smaller one. A length of 25 units at scale 1.5 is 37.5 and becomes 38 pixels.
    drawing.width = static_cast<int>(std::lround(drawing.body[0] * scale));
    drawing.height = static_cast<int>(std::lround(drawing.body[1] * scale));
    if (drawing.width < 1 || drawing.height < 1) {
      throw Refusal(drawing.file.string() + ": scaled by " + std::to_string(scale) + " it has less than one pixel");
    }
    if (parts.contains(drawing.name)) ReadPart(drawing);
    return drawing;
  }

  void ReadPart(Drawing& drawing) const {
    const std::string where = partList.string() + ": \"" + drawing.name + "\": ";
    // A copy of the drawing's full size, taken before the body from parts.json overwrites it.
    const auto [width, height] = drawing.body;
    try {
      const json& part = parts.at(drawing.name);
      part.at("body").get_to(drawing.body);
      part.at("bleed").get_to(drawing.bleed);
      // When slices are null, the drawing keeps its four zeros.
      if (!part.at("slices").is_null()) part.at("slices").get_to(drawing.slices);
    } catch (const json::exception& fault) {
      throw Refusal(where + "a part needs its \"body\", \"bleed\" and \"slices\"; " + fault.what());
    }
    // Bleed runs left, top, right, bottom. A body of 100 x 40 with a bleed of 4, 2, 4, 6 needs a
    // drawing of 108 x 48.
    const int wholeWidth = drawing.body[0] + drawing.bleed[0] + drawing.bleed[2];
    const int wholeHeight = drawing.body[1] + drawing.bleed[1] + drawing.bleed[3];
    if (wholeWidth == width && wholeHeight == height) return;
    throw Refusal(where + "body and bleed make " + Measure(wholeWidth, wholeHeight) + ", but the drawing is " +
                  Measure(width, height));
  }

  // The order matters: members are initialised as they are declared, and parts is read from the
  // path in partList.
  fs::path art, list, partList;
  json parts;
  std::vector<std::string> files;
  std::set<std::string> namedInFull;
  std::map<std::string, std::string> owners;  // the file behind each name
  std::vector<Texture> textures;
};

}  // namespace

std::vector<Texture> ReadTextureList(const fs::path& art) { return ListReader(art).Read(); }

std::set<std::string> NamesOf(const std::vector<Texture>& textures) {
  std::set<std::string> names;
  for (const Texture& texture : textures) {
    for (const Drawing& drawing : texture.drawings) names.insert(drawing.name);
    for (const auto& [name, meant] : texture.names) names.insert(name);
  }
  return names;
}

}  // namespace pack
