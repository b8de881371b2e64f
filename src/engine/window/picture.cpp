/*
 * Draws the game once more into a canvas of its own and packs the pixels into a PNG in memory.
 * ReadPixels reads from whichever framebuffer is bound, so a caller has to bind the right one
 * first.
 */
#include "engine/window/picture.h"

#include <EGL/egl.h>
#include <GLES3/gl3.h>
#include <SDL_image.h>

#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/render/painter.h"
#include "engine/render/sheet.h"

namespace engine {

std::string TakePicture(App& app) {
  if (eglGetCurrentContext() == EGL_NO_CONTEXT) return "";
  const Box area = app.view.Area();
  const int left = static_cast<int>(area.left), bottom = static_cast<int>(area.bottom);
  const int width = static_cast<int>(area.Width()), height = static_cast<int>(area.Height());
  int window = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &window);
  Canvas canvas;  // what the window has drawn may be gone
  // The canvas starts at 0, so it also has to hold the margin before the area: left 20 and width
  // 100 need 120.
  canvas.Fit(left + width, bottom + height);
  canvas.Use();
  Painter(app).Draw(false);
  std::vector<uint8_t> pixels = ReadPixels(left, bottom, width, height);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(window));
  return EncodePng(std::move(pixels), width, height);
}

std::vector<uint8_t> ReadPixels(int left, int bottom, int width, int height) {
  const size_t rowSize = static_cast<size_t>(width) * 4;
  std::vector<uint8_t> fromBottom(rowSize * static_cast<size_t>(height)), pixels;
  glReadPixels(left, bottom, width, height, GL_RGBA, GL_UNSIGNED_BYTE, fromBottom.data());
  pixels.reserve(fromBottom.size());
  // GL delivers the bottom row first; with a height of 3 the rows are copied as 2, 1, 0.
  for (int row = height - 1; row >= 0; --row) {
    const auto from = fromBottom.begin() + static_cast<std::ptrdiff_t>(static_cast<size_t>(row) * rowSize);
    pixels.insert(pixels.end(), from, from + static_cast<std::ptrdiff_t>(rowSize));
  }
  return pixels;
}

std::string EncodePng(std::vector<uint8_t> pixels, int width, int height) {
  constexpr size_t head = 65536;
  std::string png(pixels.size() + head, '\0');  // noise becomes no smaller
  // The surface borrows the pixels without copying them, so they must stay until it is freed.
  SDL_Surface* picture =
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_RWops* to = SDL_RWFromMem(png.data(), static_cast<int>(png.size()));
  const bool isWritten = picture && to && IMG_SavePNG_RW(picture, to, 0) == 0;
  // The write position is the PNG's length, and the spare room behind it is cut off.
  png.resize(isWritten ? static_cast<size_t>(SDL_RWtell(to)) : 0);
  if (to) SDL_RWclose(to);
  SDL_FreeSurface(picture);
  return png;
}

}  // namespace engine
