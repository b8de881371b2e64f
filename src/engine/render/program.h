#pragma once

#include <string>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

class Material;

/// One way of drawing, on the graphics card. A shader's uniforms have the names of the material's values; a value
/// that the material doesn't have is 0, or black for a texture.
class Program {
 public:
  /// "plain", or a material's kind: the package's shaders/KIND.glsl. An unknown kind is logged and draws plainly.
  /// Flat colour has programs of its own: looking a colour up in a texture is most of the work where there is no
  /// graphics card.
  Program(const std::string& kind, bool isFlat);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  void Use(Vec2 viewSize, const Material* material) const;

 private:
  struct Uniform {
    std::string name;
    int place = -1;
    unsigned type = 0;
    int unit = 0;  // of a texture
  };
  void Build(const std::string& colorOfPixel, bool isFlat);
  void ListUniforms();
  static void Set(const Uniform& uniform, const Material* material);

  unsigned handle = 0;
  int viewPlace = -1;
  std::vector<Uniform> uniforms;
};

}  // namespace engine
