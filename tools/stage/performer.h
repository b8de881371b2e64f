#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/app.h"
#include "engine/base/geometry.h"
#include "stage/line.h"

namespace engine {
class Offscreen;
}

/// Plays the game without a window, on the walk's own clock. What doesn't hold is thrown in words.
class Performer {
 public:
  struct Setup {
    std::filesystem::path home;
    std::string page;
    double clock = 0;  // seconds that the walk has lasted
  };
  explicit Performer(const Setup& setup);
  ~Performer();

  void Do(const Line& line);
  double Clock() const { return start + app.GameTime(); }
  void SavePicture(const std::filesystem::path& file);

 private:
  void Tap(const Line& line);
  void Hold(const Line& line);
  void Drag(const Line& line);
  void Type(const Line& line);
  void Wait(double seconds);
  void Until(const Line& line);
  void Expect(const Line& line);

  /// What must hold by a line's words from a place on, and how to say that it doesn't.
  struct Claim {
    std::function<bool()> holds;
    std::string words;
  };
  Claim ReadClaim(const Line& line, size_t from);
  std::string PageNow() const;
  bool IsShown(const std::string& text) const;
  engine::Vec2 PlaceOf(const Line::Word& wanted);
  engine::Vec2 PlaceOf(const Line& line, size_t from);
  void Press(engine::Vec2 place, double seconds);
  void Frame();

  double start;
  engine::App app;
  std::unique_ptr<engine::Offscreen> screen;
};
