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
  /// Takes what lies on this pane from the front of the rest.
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
  Sheet top;
  std::vector<std::unique_ptr<Sheet>> sheets;  // all that the top one shows, in the order of their beginning
  size_t sheetCount = 0;                       // how many the present picture has
  Box changed;                                 // all that the present sheet needs to draw
  Vec2 corner;                                 // where its area begins, in pixels
  std::map<std::pair<std::string, bool>, std::unique_ptr<Program>> programs;  // by kind, and whether it is flat
  unsigned vertexArray = 0;
  unsigned buffers[2] = {};  // vertices, indexes
};

}  // namespace engine
