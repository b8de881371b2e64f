#include "engine/render/painter.h"

#include <GLES3/gl3.h>

#include <cstdlib>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/material.h"
#include "engine/pictures/texture.h"
#include "engine/platform/view.h"
#include "engine/render/program.h"
#include "engine/scene/camera.h"
#include "engine/scene/graphic.h"
#include "engine/scene/scene.h"
#include "engine/scene/stack.h"
#include "engine/scene/style.h"

namespace engine {
namespace {

void Describe(unsigned place, int count, unsigned type, size_t offset) {
  glEnableVertexAttribArray(place);
  glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Brush::Vertex),
                        reinterpret_cast<const void*>(offset));
}

template <class T>
void Send(unsigned target, const std::vector<T>& content) {
  glBufferData(target, static_cast<GLsizeiptr>(content.size() * sizeof(T)), content.data(), GL_STREAM_DRAW);
}

}  // namespace

/// Without a graphics card each way of drawing is compiled for the processor when it first comes up, and the first
/// picture waits for it. Unoptimised that takes little more than half the time, and draws as fast.
void Painter::PrepareDriver() { setenv("GALLIVM_PERF", "nopt", 0); }

/// What a game calls black is a matter of its style sheet.
Painter::Painter(App& shownApp) : app(shownApp), ground(shownApp.styles.ColorNamed("#000000")), top(shownApp.view) {
  glGenVertexArrays(1, &vertexArray);
  glBindVertexArray(vertexArray);
  glGenBuffers(2, buffers);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  Describe(0, 2, GL_FLOAT, offsetof(Brush::Vertex, x));
  Describe(1, 2, GL_FLOAT, offsetof(Brush::Vertex, u));
  Describe(2, 4, GL_UNSIGNED_BYTE, offsetof(Brush::Vertex, color));
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glClearColor(ground.r, ground.g, ground.b, 1);
}

Painter::~Painter() {
  glDeleteBuffers(2, buffers);
  glDeleteVertexArrays(1, &vertexArray);
}

bool Painter::Draw(bool isLastThere) {
  Texture::BeginPicture();
  Collect();
  int window = 0;
  if (!sheets.empty()) glGetIntegerv(GL_FRAMEBUFFER_BINDING, &window);
  Box different = Differences(top);
  if (!sheets.empty()) glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(window));
  if (!isLastThere) different = app.view.Bounds();
  if (different.IsEmpty()) return false;
  if (!isLastThere) {  // the bars beside the view as well
    glDisable(GL_SCISSOR_TEST);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  const Box area = app.view.Area();
  DrawSheet(top, different, {area.left, area.bottom});
  return true;
}

// ---------------------------------------------------------------- what there is to see

/// Once more when there were new pictures: read all at once, they are there much sooner.
void Painter::Collect() {
  const auto stack = Stack::Build(app.scenes, app.view.Bounds());
  do {
    sheetCount = 0;
    top.brush.BeginPicture(ground);
    std::span<const StackEntry> rest(stack);
    Fill(top, nullptr, rest);
  } while (Texture::ReadWanted());
  sheets.resize(sheetCount);
}

void Painter::Fill(Sheet& sheet, const Pane* pane, std::span<const StackEntry>& rest) {
  while (!rest.empty()) {
    const StackEntry& entry = rest.front();
    const Pane* inner = entry.pane.get();
    while (inner && inner != pane && inner->within.get() != pane) inner = inner->within.get();
    if (inner != pane && !inner) return;
    if (inner != pane) {
      ShowPane(sheet, *inner, rest);
      continue;
    }
    rest = rest.subspan(1);
    if (entry.graphic && sheet.brush.Begin(entry))
      Attempt(*entry.graphic, "drawing", [&] { entry.graphic->Draw(sheet.brush); });
  }
}

/// Each effect makes a sheet out of the one before; the last one goes where the pane lies.
void Painter::ShowPane(Sheet& on, const Pane& pane, std::span<const StackEntry>& rest) {
  const auto effects = pane.camera ? pane.camera->Effects() : std::vector<const CameraEffect*>();
  Sheet* made = &NextSheet();
  Fill(*made, &pane, rest);
  for (size_t i = 0; i + 1 < effects.size(); ++i) {
    Sheet& next = NextSheet();
    next.brush.Show(*made, 1, effects[i]);
    made = &next;
  }
  on.brush.Show(*made, pane.alpha, effects.empty() ? nullptr : effects.back());
}

Sheet& Painter::NextSheet() {
  if (sheetCount == sheets.size()) sheets.push_back(std::make_unique<Sheet>(app.view));
  Sheet& sheet = *sheets[sheetCount++];
  sheet.brush.BeginPicture(Clear);
  return sheet;
}

// ---------------------------------------------------------------- what is drawn anew

/// Where a sheet looks different. Those that it shows are up to date by then; what is covered isn't drawn.
Box Painter::Differences(Sheet& sheet) {
  Box all = sheet.damage.Since(sheet.brush.Pieces());
  for (const Brush::Batch& batch : sheet.brush.Batches()) {
    if (!batch.sheet) continue;
    const Box below = Renew(*batch.sheet);
    if (!below.IsEmpty()) Damage::Include(all, batch.isSpreading ? batch.bounds : below);
  }
  return all.IsEmpty() ? all : all.Grown(1);
}

Box Painter::Renew(Sheet& sheet) {
  const Box area = app.view.Area();
  Box different = Differences(sheet);
  if (sheet.canvas.Fit(static_cast<int>(area.Width()), static_cast<int>(area.Height())))
    different = app.view.Bounds();
  if (!different.IsEmpty()) {
    sheet.canvas.Use();
    DrawSheet(sheet, different, {0, 0});
  }
  if (sheet.isBlurred) sheet.canvas.Shrink();
  return different;
}

void Painter::DrawSheet(const Sheet& sheet, const Box& part, Vec2 firstPixel) {
  const Box area = app.view.Area();
  changed = part;
  corner = firstPixel;
  glViewport(static_cast<int>(corner.x), static_cast<int>(corner.y), static_cast<int>(area.Width()),
             static_cast<int>(area.Height()));
  glEnable(GL_SCISSOR_TEST);
  if (&sheet != &top) {
    constexpr float nothing[4] = {};
    Limit(part);
    glClearBufferfv(GL_COLOR, 0, nothing);
  }
  Upload(sheet.brush);
  DrawBatches(sheet.brush);
}

void Painter::Upload(const Brush& brush) {
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  Send(GL_ARRAY_BUFFER, brush.Vertices());
  std::vector<uint32_t> indices;
  for (const Brush::Batch& batch : brush.Batches()) {
    indices.insert(indices.end(), batch.indices.begin(), batch.indices.end());
  }
  Send(GL_ELEMENT_ARRAY_BUFFER, indices);
}

void Painter::DrawBatches(const Brush& brush) {
  const Brush::Batch* last = nullptr;
  size_t first = 0;
  for (const Brush::Batch& batch : brush.Batches()) {
    const size_t begin = std::exchange(first, first + batch.indices.size());
    if (Box::Common(Box::Common(batch.bounds, batch.clip), changed).IsEmpty()) continue;
    Prepare(batch, last);
    glDrawElements(GL_TRIANGLES, static_cast<int>(batch.indices.size()), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(begin * sizeof(uint32_t)));
    last = &batch;
  }
}

/// Telling the driver what it knows already costs more than a few hundred pixels.
void Painter::Prepare(const Brush::Batch& batch, const Brush::Batch* last) {
  const unsigned texture = batch.texture ? batch.texture->Handle() : batch.sheet ? batch.sheet->canvas.Handle() : 0;
  if (!last || last->material != batch.material || last->IsFlat() != batch.IsFlat()) {
    ProgramFor(batch).Use(app.view.Seen(), batch.material);
  }
  if (!last || last->clip != batch.clip) Limit(Box::Common(batch.clip, changed));
  if (!last || last->isSolid != batch.isSolid) batch.isSolid ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  glBindTexture(GL_TEXTURE_2D, texture);
}

/// Drawing goes to a part of the view only: to every pixel whose middle lies in it.
void Painter::Limit(const Box& part) const {
  const auto first = [this](float x, float y) {
    const Vec2 pixel = corner + app.view.ToPixel({x, y});
    return std::pair(static_cast<int>(std::ceil(pixel.x - 0.5f)), static_cast<int>(std::ceil(pixel.y - 0.5f)));
  };
  const auto [left, bottom] = first(part.left, part.bottom);
  const auto [right, high] = first(part.right, part.top);
  glScissor(left, bottom, std::max(0, right - left), std::max(0, high - bottom));
}

const Program& Painter::ProgramFor(const Brush::Batch& batch) {
  const bool isFlat = batch.IsFlat();
  auto& program = programs[{batch.material ? batch.material->kind : "plain", isFlat}];
  if (!program) program = std::make_unique<Program>(batch.material ? batch.material->kind : "plain", isFlat);
  return *program;
}

}  // namespace engine
