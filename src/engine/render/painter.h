#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/render/sheet.h"

namespace engine {

class App;
class Program;
struct Pane;
struct StackEntry;

/// Draws the game's present picture into the current framebuffer. Lives and dies with a graphics driver's context,
/// which must be the current one.
class Painter {
 public:
  /// Call this before the graphics driver is loaded.
  static void PrepareDriver();
  explicit Painter(App& shownApp);
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  /// While the last picture is still in the framebuffer, only what has changed is drawn. Answers whether anything
  /// was.
  bool Draw(bool isLastThere);

 private:
  void Collect();
  /// Gives the sheet all that lies on this pane, and takes it off the front of `rest`.
  void Fill(Sheet& sheet, const Pane* pane, std::span<const StackEntry>& rest);
  void ShowPane(Sheet& on, const Pane& pane, std::span<const StackEntry>& rest);
  Sheet& NextSheet();

  Box Differences(Sheet& sheet);
  Box Renew(Sheet& sheet);
  /// Draws all that the sheet's brush holds into the current framebuffer, as far as it lies in this part. The
  /// view's area begins at this pixel.
  void DrawSheet(const Sheet& sheet, const Box& part, Vec2 firstPixel);
  void Upload(const Brush& brush);
  void DrawBatches(const Brush& brush);
  void Prepare(const Brush::Batch& batch, const Brush::Batch* last);
  const Program& ProgramFor(const Brush::Batch& batch);
  void Limit(const Box& part) const;

  App& app;
  const Color ground;  // below everything, and beside the view
  Sheet top;
  std::vector<std::unique_ptr<Sheet>> sheets;  // the screen's, and those that it shows
  size_t sheetCount = 0;                       // how many the present picture has
  Box changed;                                 // all that the present sheet needs to draw
  Vec2 corner;                                 // where its area begins, in pixels
  std::map<std::pair<std::string, bool>, std::unique_ptr<Program>> programs;  // by kind, and whether it is flat
  unsigned vertexArray = 0;
  unsigned buffers[2] = {};  // vertices, indexes
};

}  // namespace engine
