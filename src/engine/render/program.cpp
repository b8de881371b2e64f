/*
 * Builds a GL program for one kind of drawing and feeds it a material's values at draw time. The
 * fragment shader is joined from the common head, the textured or the flat functions, and the
 * kind's own main; the vertex shader is the same for all kinds. The constructor lists the uniforms
 * once after linking, and Use walks that list. A GL context must be current throughout, the
 * destructor included.
 */
#include "engine/render/program.h"

#include <GLES3/gl3.h>

#include <stdexcept>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/material.h"
#include "engine/pictures/texture.h"
#include "engine/store/package.h"

namespace engine {
namespace {

// Places are measured from the middle of the view. In a view 800 wide, x = -400 gives screen.x 0
// and clip position -1, and x = 400 gives 1 and 1.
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

// What every way of drawing may use. Colours are premultiplied throughout.
constexpr const char* head = R"(#version 300 es
precision highp float;
in vec2 at;
in vec2 screen;
in vec4 tint;
out vec4 color;
)";
// Declares the same four functions as the flat piece, so that one kind's source compiles with
// either.
constexpr const char* textured = R"(
uniform sampler2D picture;
vec4 Look(vec2 where) { return texture(picture, where); }
vec4 Blurred(vec2 where, float halvings) { return textureLod(picture, where, halvings); }
vec2 Pixel() { return 1.0 / vec2(textureSize(picture, 0)); }
vec4 Paint() { return Look(at) * tint; }
)";
constexpr const char* flat = R"(
vec4 Look(vec2 where) { return vec4(1.0); }
vec4 Blurred(vec2 where, float halvings) { return vec4(1.0); }
vec2 Pixel() { return vec2(0.0); }
vec4 Paint() { return tint; }
)";

// Also for a package without its shaders.
const std::string plain = "void main() { color = Paint(); }";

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

// When the file is missing or Attempt answers false, the plain source is built instead. That build
// stands outside Attempt, so its exception leaves the constructor.
Program::Program(const std::string& kind, bool isFlat) {
  const auto found = kind == "plain" ? plain : App::Get().package.Read("shaders/" + kind + ".glsl");
  if (!found) LogError("There is no way of drawing named \"" + kind + "\"");
  const bool isBuilt = found && Attempt("Shader " + kind, [&] { Build(*found, isFlat); });
  if (!isBuilt) Build(plain, isFlat);
  ListUniforms();
}

Program::~Program() { glDeleteProgram(handle); }

void Program::Build(const std::string& colorOfPixel, bool isFlat) {
  handle = glCreateProgram();
  const std::string pixels = std::string(head) + (isFlat ? flat : textured) + colorOfPixel;
  for (const unsigned shader : {Compile(GL_VERTEX_SHADER, vertexShader), Compile(GL_FRAGMENT_SHADER, pixels)}) {
    glAttachShader(handle, shader);
    // GL keeps an attached shader until the program lets go of it, so deleting here just ties its
    // life to the program.
    glDeleteShader(shader);
  }
  glLinkProgram(handle);
  int isDone = 0;
  glGetProgramiv(handle, GL_LINK_STATUS, &isDone);
  if (!isDone) throw std::runtime_error("its parts don't fit together");
}

void Program::ListUniforms() {
  viewPlace = glGetUniformLocation(handle, "viewSize");
  // glUniform1i below writes to the program in use, so this one must be current first.
  glUseProgram(handle);
  int count = 0, textures = 1;  // the picture itself is texture 0
  glGetProgramiv(handle, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; ++i) {
    char name[64] = {};
    int size = 0;
    Uniform uniform;
    glGetActiveUniform(handle, static_cast<unsigned>(i), sizeof name, nullptr, &size, &uniform.type, name);
    // A leading underscore marks a value that comes from the material. viewSize and picture have
    // none and are left out, and so has the plain source: its list stays empty, and Set never
    // touches a null material.
    if (name[0] != '_') continue;
    uniform.name = name;
    uniform.place = glGetUniformLocation(handle, name);
    if (uniform.type == GL_SAMPLER_2D) {
      // Two samplers get units 1 and 2, fixed for the program's life; Set then only binds textures
      // to them.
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
      // A value kept as a Color is passed on as the default of the Vec4 lookup, so either type can
      // fill a vec4.
      const Color color = material->Get<Color>(name, Clear);
      const Vec4 value = material->Get<Vec4>(name, {color.r, color.g, color.b, color.a});
      return glUniform4f(uniform.place, value.x, value.y, value.z, value.w);
    }
    default: {
      const auto texture = material->Get<std::shared_ptr<Texture>>(name);
      const unsigned shown = texture ? texture->Handle() : 0;
      glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(uniform.unit));
      glBindTexture(GL_TEXTURE_2D, shown);
      // Screen::Prepare binds the picture without choosing a unit, and relies on unit 0 being
      // active.
      glActiveTexture(GL_TEXTURE0);
    }
  }
}

}  // namespace engine
