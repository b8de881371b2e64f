#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <vector>

namespace engine {

class App;

/// A screen without a window: for tests, and for whoever wants a picture of the game.
class Offscreen {
 public:
  /// Loads the graphics driver, on any thread.
  static void LoadDriver();

  /// The game's view becomes this many pixels large.
  Offscreen(App& app, int pixelWidth, int pixelHeight);
  ~Offscreen();
  Offscreen(const Offscreen&) = delete;
  Offscreen& operator=(const Offscreen&) = delete;

  /// Draws what the game shows now: what has changed since the last time, or all of it anew.
  void Draw(bool isAnew = false);
  /// Waits until the graphics driver has drawn everything.
  void Finish();
  /// What was drawn: rows from the top, four bytes a pixel.
  std::vector<uint8_t> Read() const;
  /// Draws and writes a PNG; answers whether it is on the disk.
  bool Save(const std::filesystem::path& file);

 private:
  struct Parts;
  std::unique_ptr<Parts> parts;
};

}  // namespace engine
