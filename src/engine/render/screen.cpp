/*
 * Turns the scenes into GL draw calls, redrawing as little as it can. Draw has the stack's
 * graphics fill the brush, compares the brush's pieces with the damage record to find the changed
 * box, then uploads vertices and indices and draws the batches that touch that box. Upload and
 * DrawBatches walk the batches in the same order, since index offsets are counted rather than
 * stored. Programs are made on first use and kept.
 */
#include "engine/render/screen.h"

#include <GLES3/gl3.h>

#include <cstdlib>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/platform/view.h"
#include "engine/render/graphic.h"
#include "engine/render/material.h"
#include "engine/render/program.h"
#include "engine/render/stack.h"
#include "engine/render/texture.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

void Describe(unsigned place, int count, unsigned type, size_t offset) {
  glEnableVertexAttribArray(place);
  // Bytes are normalised, so a colour byte of 255 reaches the shader as 1.0. The call also records
  // the buffer now bound to GL_ARRAY_BUFFER, which is why the constructor binds before describing.
  glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Brush::Vertex),
                        reinterpret_cast<const void*>(offset));
}

template <class T>
void Fill(unsigned target, const std::vector<T>& content) {
  glBufferData(target, static_cast<GLsizeiptr>(content.size() * sizeof(T)), content.data(), GL_STREAM_DRAW);
}

}  // namespace

/// Without a graphics card each way of drawing is compiled for the processor when it first comes up, and the first
/// picture waits for it. Unoptimised that takes little more than half the time, and draws as fast.
void Screen::PrepareDriver() { setenv("GALLIVM_PERF", "nopt", 0); }

Screen::Screen(App& shownApp) : app(shownApp), brush(shownApp.view) {
  glGenVertexArrays(1, &vertexArray);
  glBindVertexArray(vertexArray);
  glGenBuffers(2, buffers);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  Describe(0, 2, GL_FLOAT, offsetof(Brush::Vertex, x));
  Describe(1, 2, GL_FLOAT, offsetof(Brush::Vertex, u));
  Describe(2, 4, GL_UNSIGNED_BYTE, offsetof(Brush::Vertex, color));
  // Suits premultiplied colours: white at half strength is (0.5, 0.5, 0.5, 0.5), and over black it
  // adds up to 0.5 grey.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glClearColor(0, 0, 0, 1);
}

// The programs are destroyed after this body, so the context must stay current until the members
// are gone too.
Screen::~Screen() {
  glDeleteBuffers(2, buffers);
  glDeleteVertexArrays(1, &vertexArray);
}

bool Screen::Draw(bool isLastThere) {
  Texture::BeginPicture();
  Collect();
  changed = damage.Since(brush.Pieces());
  if (!isLastThere) changed = app.view.Bounds();
  // Nothing has been sent to the framebuffer yet, so the last picture stays as it was.
  if (changed.IsEmpty()) return false;
  changed = changed.Grown(1);
  Upload();
  if (!isLastThere) Clear();
  DrawBatches();
  return true;
}

/// Once more when there were new pictures: read all at once, they are there much sooner.
void Screen::Collect() {
  // The stack is built once; a repeat of the loop starts the brush afresh and draws the same
  // entries again.
  const auto stack = Stack::Build(app.scenes, app.view.Bounds());
  do {
    brush.BeginPicture();
    for (const StackEntry& entry : stack) {
      if (entry.graphic && brush.Begin(entry))
        Attempt(*entry.graphic, "drawing", [&] { entry.graphic->Draw(brush); });
    }
  } while (Texture::ReadWanted());
}

/// The bars beside the view as well.
void Screen::Clear() {
  // glClear obeys the scissor, and the last batch of an earlier picture may have left a small one.
  // DrawBatches turns it on again.
  glDisable(GL_SCISSOR_TEST);
  glClear(GL_COLOR_BUFFER_BIT);
}

void Screen::Upload() {
  glBindVertexArray(vertexArray);
  // The vertex array remembers the index buffer but not this binding, so it has to be renewed
  // before filling.
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  Fill(GL_ARRAY_BUFFER, brush.Vertices());
  std::vector<uint32_t> indices;
  for (const Brush::Batch& batch : brush.Batches()) {
    indices.insert(indices.end(), batch.indices.begin(), batch.indices.end());
  }
  Fill(GL_ELEMENT_ARRAY_BUFFER, indices);
  const Box area = app.view.Area();
  glViewport(static_cast<int>(area.left), static_cast<int>(area.bottom), static_cast<int>(area.Width()),
             static_cast<int>(area.Height()));
}

void Screen::DrawBatches() {
  glEnable(GL_SCISSOR_TEST);
  const Brush::Batch* last = nullptr;
  size_t first = 0;
  for (const Brush::Batch& batch : brush.Batches()) {
    // Skipped batches count as well. Batches of 6, 12 and 6 indices begin at 0, 6 and 18, which
    // are byte offsets 0, 24 and 72.
    const size_t begin = std::exchange(first, first + batch.indices.size());
    if (Box::Common(Box::Common(batch.bounds, batch.clip), changed).IsEmpty()) continue;
    Prepare(batch, last);
    glDrawElements(GL_TRIANGLES, static_cast<int>(batch.indices.size()), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(begin * sizeof(uint32_t)));
    // Set only after a draw, so that Prepare compares with the state GL really has, not with a
    // skipped batch.
    last = &batch;
  }
}

/// Telling the driver what it knows already costs more than a few hundred pixels.
void Screen::Prepare(const Brush::Batch& batch, const Brush::Batch* last) {
  const unsigned texture = batch.texture ? batch.texture->Handle() : 0;
  // Textured and flat drawing use different programs, so gaining or losing a texture matters here,
  // while a change from one texture to another needs just the bind below.
  if (!last || last->material != batch.material || !last->texture != !batch.texture) {
    ProgramFor(batch).Use(app.view.Size(), batch.material);
  }
  if (!last || last->clip != batch.clip) Limit(Box::Common(batch.clip, changed));
  if (!last || last->isSolid != batch.isSolid) batch.isSolid ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  glBindTexture(GL_TEXTURE_2D, texture);
}

/// Drawing goes to a part of the view only: to every pixel whose middle lies in it.
void Screen::Limit(const Box& part) const {
  const Box bounds = app.view.Bounds(), area = app.view.Area();
  const float scale = app.view.PixelsPerUnit();
  const auto pixel = [=](float corner, float from, float at) {
    // Pixel i has its middle at i + 0.5. An edge at 12.4 gives ceil(11.9) = 12, whose middle 12.5
    // lies inside. As a right edge the same number is the first pixel outside, so adjoining parts
    // neither overlap nor leave a gap.
    return static_cast<int>(std::ceil(corner + (at - from) * scale - 0.5f));
  };
  const int left = pixel(area.left, bounds.left, part.left), right = pixel(area.left, bounds.left, part.right);
  const int bottom = pixel(area.bottom, bounds.bottom, part.bottom),
            top = pixel(area.bottom, bounds.bottom, part.top);
  // glScissor refuses negative sizes and would keep the old rectangle.
  glScissor(left, bottom, std::max(0, right - left), std::max(0, top - bottom));
}

const Program& Screen::ProgramFor(const Brush::Batch& batch) {
  const bool isFlat = !batch.texture;
  // Materials of one kind share a program, which is why Prepare sets the values again whenever the
  // material changes.
  auto& program = programs[{batch.material ? batch.material->kind : "plain", isFlat}];
  if (!program) program = std::make_unique<Program>(batch.material ? batch.material->kind : "plain", isFlat);
  return *program;
}

}  // namespace engine
