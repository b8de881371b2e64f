/*
 * Draws the game into a renderbuffer through an EGL context that has no surface. The context is
 * made once, at the first Offscreen, and shared by all later ones, while each Offscreen has its
 * own framebuffer and Painter. Draw fills that framebuffer, Read fetches its pixels, and Save does
 * both before it encodes and writes them.
 */
#include "engine/window/offscreen.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>

#include <fstream>
#include <stdexcept>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/texture.h"
#include "engine/platform/view.h"
#include "engine/render/painter.h"
#include "engine/window/picture.h"

namespace engine {
namespace {

EGLDisplay OpenDisplay() {
  const auto getDisplay =
      reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
  const EGLDisplay display =
      getDisplay ? getDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr) : EGL_NO_DISPLAY;
  // Without the extension the display is EGL_NO_DISPLAY, which eglInitialize refuses, so both
  // failures give the same answer.
  return eglInitialize(display, nullptr, nullptr) ? display : EGL_NO_DISPLAY;
}

/// The driver's context outlives the pictures that are made with it, and so do the textures in it. It ends with the
/// process: drivers leak when they are unloaded.
class Driver {
 public:
  Driver() {
    Painter::PrepareDriver();
    display = OpenDisplay();
    constexpr EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT,
                                 EGL_NONE};
    constexpr EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    const bool isReady = display != EGL_NO_DISPLAY && eglBindAPI(EGL_OPENGL_ES_API) &&
                         eglChooseConfig(display, wanted, &config, 1, &count) && count > 0;
    context = isReady ? eglCreateContext(display, config, EGL_NO_CONTEXT, version) : EGL_NO_CONTEXT;
  }
  static void Use() {
    static const auto& driver = *new Driver;
    if (!eglMakeCurrent(driver.display, EGL_NO_SURFACE, EGL_NO_SURFACE, driver.context)) {
      throw std::runtime_error("There is no graphics driver that draws without a window");
    }
  }

 private:
  EGLDisplay display = EGL_NO_DISPLAY;
  EGLContext context = EGL_NO_CONTEXT;
};

}  // namespace

struct Offscreen::Parts {
  // The comma expression makes the context current before the Painter is built; the GL calls in
  // the body rely on it too.
  Parts(App& shown, int pixelWidth, int pixelHeight)
      : app(shown), width(pixelWidth), height(pixelHeight), painter((Driver::Use(), shown)) {
    glGenRenderbuffers(1, &colors);
    glBindRenderbuffer(GL_RENDERBUFFER, colors);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors);
  }
  ~Parts() {
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &colors);
  }

  App& app;
  const int width, height;
  Painter painter;
  unsigned frame = 0, colors = 0;
  // Whether the renderbuffer already holds a picture that the next drawing can build on.
  bool isDrawn = false;
};

// The display can be dropped here: EGL hands out the same one for the same arguments, and
// initialising it again does no harm.
void Offscreen::LoadDriver() { OpenDisplay(); }

Offscreen::Offscreen(App& app, int pixelWidth, int pixelHeight) {
  // The view has its new size before the Painter exists, and keeps it even if Parts throws for
  // want of a driver.
  app.view.SetWindow(pixelWidth, pixelHeight);
  app.Redraw();
  parts = std::make_unique<Parts>(app, pixelWidth, pixelHeight);
}

// Defined here because unique_ptr needs the complete Parts to delete it.
Offscreen::~Offscreen() = default;

void Offscreen::Draw(bool isAnew) {
  // Another Offscreen shares the context and may have left its own framebuffer bound.
  glBindFramebuffer(GL_FRAMEBUFFER, parts->frame);
  // The first drawing is a full one, whatever isAnew says.
  parts->painter.Draw(!isAnew && parts->isDrawn);
  parts->isDrawn = true;
}

void Offscreen::Finish() { glFinish(); }

std::vector<uint8_t> Offscreen::Read() const {
  glBindFramebuffer(GL_FRAMEBUFFER, parts->frame);
  return ReadPixels(0, 0, parts->width, parts->height);
}

bool Offscreen::Save(const std::filesystem::path& file) {
  Draw();
  const std::string png = EncodePng(Read(), parts->width, parts->height);
  std::ofstream stream(file, std::ios::binary);
  // Flushing brings a write error to light before the stream's state is taken as the answer.
  const bool isSaved = !png.empty() && (stream << png).flush();
  if (!isSaved) LogError("The picture " + file.string() + " can't be written");
  return isSaved;
}

}  // namespace engine
