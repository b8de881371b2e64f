#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/render/brush.h"
#include "engine/render/damage.h"

namespace engine {

class App;
class Program;

/// Draws the game's present picture into the current framebuffer. Lives and dies with a graphics driver's context,
/// which must be the current one.
class Screen {
 public:
  /// Before the driver is loaded.
  static void PrepareDriver();
  explicit Screen(App& shownApp);
  ~Screen();
  Screen(const Screen&) = delete;
  Screen& operator=(const Screen&) = delete;

  /// With the last picture still in the framebuffer only what differs is drawn anew. Answers whether anything was.
  bool Draw(bool isLastThere);

 private:
  void Collect();
  void Upload();
  void Clear();
  /// All that the brush holds, into the current framebuffer. A camera with effects of its own will have its own
  /// brush, and a texture to draw into.
  void DrawBatches();
  void Prepare(const Brush::Batch& batch, const Brush::Batch* last);
  const Program& ProgramFor(const Brush::Batch& batch);
  void Limit(const Box& part) const;

  App& app;
  Brush brush;
  Damage damage;
  Box changed;                                                                // all that this picture needs to draw
  std::map<std::pair<std::string, bool>, std::unique_ptr<Program>> programs;  // by kind, and whether it is flat
  unsigned vertexArray = 0;
  unsigned buffers[2] = {};  // vertices, indexes
};

}  // namespace engine
