/*
 * Keeps a texture and the framebuffer that draws into it. Fit must come first to give it a size;
 * Use then directs drawing to it, and Shrink makes its mipmaps once the drawing is done.
 */
#include "engine/render/sheet.h"

#include <GLES3/gl3.h>

#include <utility>

namespace engine {

Canvas::~Canvas() { Free(); }

void Canvas::Free() {
  if (!texture) return;
  glDeleteFramebuffers(1, &frame);
  glDeleteTextures(1, &texture);
  texture = frame = 0;
}

bool Canvas::Fit(int pixelWidth, int pixelHeight) {
  // With the size unchanged, the texture and its content are kept.
  if (texture && pixelWidth == width && pixelHeight == height) return false;
  Free();
  width = pixelWidth;
  height = pixelHeight;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
    glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
  }
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  return true;
}

void Canvas::Use() {
  isShrunk = false;
  glBindTexture(GL_TEXTURE_2D, texture);
  // Without mipmaps, a filter that asks for them would leave the texture unusable for sampling.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
}

void Canvas::Shrink() {
  // Repeated calls do nothing until Use announces new content.
  if (std::exchange(isShrunk, true)) return;
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace engine
