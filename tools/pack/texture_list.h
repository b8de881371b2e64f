#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace pack {

/// One SVG file as a part of a texture. Lengths in units, but for width and height: pixels.
struct Drawing {
  std::string name;  // the sprite's
  std::filesystem::path file;
  std::string svg;
  int width = 0, height = 0;
  std::array<int, 2> body{};
  std::array<int, 4> bleed{}, slices{};  // left, top, right, bottom
};

struct Texture {
  std::string entry;  // where it stands in textures.json, for messages
  std::string path;   // the resource path
  double scale = 1;   // pixels a unit
  std::vector<Drawing> drawings;
  /// Under which further names the game asks for some of them.
  std::map<std::string, std::string> names;
};

/// Reads what textures.json in the art's folder says, and the drawings that it names.
std::vector<Texture> ReadTextureList(const std::filesystem::path& art);

/// By which names layouts and pages find their pictures.
std::set<std::string> NamesOf(const std::vector<Texture>& textures);

}  // namespace pack
