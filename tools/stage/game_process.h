#pragma once

#include <sys/types.h>

#include <filesystem>
#include <string>

/// The game in a process of its own, so that a walk can kill it as a phone does.
class GameProcess {
 public:
  GameProcess() = default;
  ~GameProcess() { Close(); }
  GameProcess(const GameProcess&) = delete;

  void Open(const std::filesystem::path& home, const std::string& page);
  /// Lets the game end as it would by itself, and answers whether it came through. Its last words say why not.
  bool Close();
  void Kill();
  bool IsRunning() const { return process > 0; }

  /// The line that tells each new game how large its screen is; none for the usual one.
  std::string screen;

  /// Plays one line; the answer is empty when it holds.
  std::string Do(const std::string& line);
  /// The error that the game has logged since, and no line has expected.
  std::string UnexpectedError() { return Do(hearing); }

 private:
  static constexpr const char* hearing = "#";  // a line without words

  /// Waits for its end, and answers whether that was a good one.
  bool Forget();
  [[noreturn]] void Play(const std::filesystem::path& home, const std::string& page) const;

  pid_t process = 0;
  int channel = -1;
  double clock = 0;
};
