#include "engine/render/program.h"

#include <GLES3/gl3.h>
#include <link.h>
#include <sys/mman.h>

#include <map>
#include <stdexcept>
#include <string_view>

#include "engine/base/log.h"
#include "engine/render/material.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

constexpr const char* vertexShader = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform vec2 viewSize;
out vec2 at;      // in the texture, from the top left
out vec2 screen;  // in the view, from the bottom left, 0 to 1
out vec4 tint;
void main() {
  at = uv;
  tint = color;
  screen = place / viewSize + 0.5;
  gl_Position = vec4(place / viewSize * 2.0, 0.0, 1.0);
}
)";

// Colours are premultiplied throughout.
constexpr const char* head = R"(#version 300 es
precision highp float;
in vec2 at;
in vec2 screen;
in vec4 tint;
out vec4 color;
)";
constexpr const char* textured = R"(
uniform sampler2D picture;
vec4 Look(vec2 where) { return texture(picture, where); }
vec2 Pixel() { return 1.0 / vec2(textureSize(picture, 0)); }
vec4 Paint() { return Look(at) * tint; }
)";
constexpr const char* flat = R"(
vec4 Look(vec2 where) { return vec4(1.0); }
vec2 Pixel() { return vec2(0.0); }
vec4 Paint() { return tint; }
)";

constexpr const char* plain = "void main() { color = Paint(); }";

const std::map<std::string_view, const char*> kinds = {
    {"plain", plain},

    // A cover that grows in the pattern of the mask, its bright parts first. _Range: 1 is open, 0 is covered.
    {"mask", R"(
uniform sampler2D _MaskTex;
uniform float _Range;
const float edge = 0.08;
void main() {
  float mask = texture(_MaskTex, at).r;
  color = Paint() * clamp((mask - _Range) / edge + 1.0 - _Range, 0.0, 1.0);
}
)"},

    // A dimming with a see-through rectangle and a see-through ellipse, in shares of the view.
    {"hole", R"(
uniform vec2 viewSize;
uniform int _UseSquare;
uniform vec4 _BottomLeftUV, _TopRightUV;
uniform float _CenterUVx, _CenterUVy, _HorizonRadius, _VerticalRadius, _Degree;
float InRectangle() {
  vec2 inside = step(_BottomLeftUV.xy, screen) * step(screen, _TopRightUV.xy);
  return _UseSquare == 1 ? inside.x * inside.y : 0.0;
}
float InEllipse() {
  vec2 radius = vec2(_HorizonRadius, _VerticalRadius) * viewSize;
  if (min(radius.x, radius.y) <= 0.0) return 0.0;
  float turn = radians(_Degree);
  vec2 away = (screen - vec2(_CenterUVx, _CenterUVy)) * viewSize;
  vec2 own = vec2(cos(turn) * away.x + sin(turn) * away.y, cos(turn) * away.y - sin(turn) * away.x);
  float beyond = (length(own / radius) - 1.0) * min(radius.x, radius.y);  // about units
  return clamp(0.5 - beyond, 0.0, 1.0);
}
void main() { color = Paint() * (1.0 - max(InRectangle(), InEllipse())); }
)"},

    // A figure in the light of a colour: the more of it, the more the colour covers.
    {"overlay", R"(
uniform vec4 _Color;
void main() {
  vec4 paint = Paint();
  color = vec4(mix(paint.rgb, _Color.rgb * paint.a, _Color.a), paint.a);
}
)"},

    {"hue", R"(
uniform float _Hue;
void main() {
  vec4 paint = Paint();
  vec3 grey = vec3(0.57735);  // colours turn around the line from black to white
  float turn = radians(_Hue);
  vec3 turned = paint.rgb * cos(turn) + cross(grey, paint.rgb) * sin(turn) +
                grey * dot(grey, paint.rgb) * (1.0 - cos(turn));
  color = vec4(clamp(turned, 0.0, paint.a), paint.a);
}
)"},

    // The pixel and eight around it, up to _BlurAmount of the texture's pixels away. What is left of an edge below
    // _ThresholdRatio is cut off.
    {"blur", R"(
uniform float _BlurAmount, _ThresholdRatio;
void main() {
  vec4 sum = Look(at) * 2.0;
  for (int i = 0; i < 8; ++i) {
    float turn = float(i) * 0.785398, away = i % 2 == 0 ? _BlurAmount : _BlurAmount * 0.5;
    sum += Look(at + vec2(cos(turn), sin(turn)) * away * Pixel());
  }
  color = sum * 0.1 * tint;
  color *= step(_ThresholdRatio * tint.a, color.a);
}
)"},
};

/// Drops the pages of a library that are as they stand in its file.
int DropCode(dl_phdr_info* library, size_t, void* name) {
  if (std::string_view(library->dlpi_name).find(static_cast<const char*>(name)) == std::string_view::npos) return 0;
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

unsigned Compile(unsigned type, const std::string& source) {
  const unsigned shader = glCreateShader(type);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  int isDone = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isDone);
  if (isDone) return shader;
  char message[1024] = {};
  glGetShaderInfoLog(shader, sizeof message, nullptr, message);
  throw std::runtime_error(message);
}

}  // namespace

Program::Program(const std::string& kind, bool isFlat) {
  const auto found = kinds.find(kind);
  if (found == kinds.end()) LogError("There is no way of drawing named \"" + kind + "\"");
  const bool isBuilt = found != kinds.end() && Attempt("Shader " + kind, [&] { Build(found->second, isFlat); });
  if (!isBuilt) Build(plain, isFlat);
  ListUniforms();
}

Program::~Program() { glDeleteProgram(handle); }

void Program::Build(const char* colorOfPixel, bool isFlat) {
  handle = glCreateProgram();
  const std::string pixels = std::string(head) + (isFlat ? flat : textured) + colorOfPixel;
  for (const unsigned shader : {Compile(GL_VERTEX_SHADER, vertexShader), Compile(GL_FRAGMENT_SHADER, pixels)}) {
    glAttachShader(handle, shader);
    glDeleteShader(shader);
  }
  glLinkProgram(handle);
  int isDone = 0;
  glGetProgramiv(handle, GL_LINK_STATUS, &isDone);
  if (!isDone) throw std::runtime_error("its parts don't fit together");
}

void Program::FreeCompiler() {
  char name[] = "libLLVM";
  dl_iterate_phdr(DropCode, name);
}

void Program::ListUniforms() {
  viewPlace = glGetUniformLocation(handle, "viewSize");
  glUseProgram(handle);
  int count = 0, textures = 1;  // the picture itself is texture 0
  glGetProgramiv(handle, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; ++i) {
    char name[64] = {};
    int size = 0;
    Uniform uniform;
    glGetActiveUniform(handle, static_cast<unsigned>(i), sizeof name, nullptr, &size, &uniform.type, name);
    if (name[0] != '_') continue;
    uniform.name = name;
    uniform.place = glGetUniformLocation(handle, name);
    if (uniform.type == GL_SAMPLER_2D) {
      uniform.unit = textures++;
      glUniform1i(uniform.place, uniform.unit);
    }
    uniforms.push_back(std::move(uniform));
  }
}

void Program::Use(Vec2 viewSize, const Material* material) const {
  glUseProgram(handle);
  glUniform2f(viewPlace, viewSize.x, viewSize.y);
  for (const Uniform& uniform : uniforms) Set(uniform, material);
}

void Program::Set(const Uniform& uniform, const Material* material) {
  const std::string& name = uniform.name;
  switch (uniform.type) {
    case GL_FLOAT:
      return glUniform1f(uniform.place, material->Get<float>(name));
    case GL_INT:
      return glUniform1i(uniform.place, material->Get<int>(name));
    case GL_FLOAT_VEC4: {
      const Color color = material->Get<Color>(name, Clear);
      const Vec4 value = material->Get<Vec4>(name, {color.r, color.g, color.b, color.a});
      return glUniform4f(uniform.place, value.x, value.y, value.z, value.w);
    }
    default: {
      const auto texture = material->Get<std::shared_ptr<Texture>>(name);
      const unsigned shown = texture ? texture->Handle() : 0;
      glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(uniform.unit));
      glBindTexture(GL_TEXTURE_2D, shown);
      glActiveTexture(GL_TEXTURE0);
    }
  }
}

}  // namespace engine
