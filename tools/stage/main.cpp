#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <stdexcept>
#include <string>

#include "engine/platform/memory.h"
#include "engine/store/package.h"
#include "localserver/local_database.h"
#include "stage/game_process.h"
#include "stage/line.h"
#include "stage/performer.h"
#include "startup/game_start.h"

namespace {

namespace fs = std::filesystem;

/// What a line has done to the game, seen when the next one comes.
struct LateFailure : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// A walk through the game, from its first line to its last.
class Walk {
 public:
  Walk() {
    std::string pattern = (fs::temp_directory_path() / "walk-XXXXXX").string();
    ownHome = mkdtemp(pattern.data());
    home = ownHome;
  }
  ~Walk() {
    game.Close();
    std::error_code error;
    fs::remove_all(ownHome, error);
  }

  /// Answers whether the line says anything.
  bool Do(const std::string& text) {
    const Line line = Line::Read(text);
    if (line.words.empty()) return false;
    const std::string& command = line.Command();
    if (command == "home") {
      home = line.At(1).text;
    } else if (command == "profile") {
      MoveIn(line.At(1).text);
    } else if (command == "open") {
      game.Open(home, line.words.size() > 1 ? line.At(1).text : "");
    } else if (command == "kill") {
      game.Kill();
    } else {
      if (command == "screen") game.screen = text;
      if (command == "screen" && !game.IsRunning()) return true;
      if (!Performer::Knows(command)) throw std::runtime_error("there is no command \"" + command + "\"");
      if (!game.IsRunning()) throw std::runtime_error("no game is running");
      if (line.words.size() < 2 || line.At(1).text != "error") HearNoError();
      const std::string failure = game.Do(text);
      if (!failure.empty()) throw std::runtime_error(failure);
    }
    return true;
  }

  /// Answers whether there was anything to see.
  bool SavePicture(const std::string& file) {
    return game.IsRunning() && game.Do("picture \"" + file + "\"").empty();
  }

  /// Whether the game comes through its end, too: there it tells what has leaked.
  bool End() { return game.Close(); }

 private:
  void HearNoError() {
    const std::string error = game.UnexpectedError();
    if (!error.empty()) throw LateFailure(error);
  }
  /// The next game belongs to somebody who has played already, or hasn't.
  void MoveIn(const std::string& profile) {
    const fs::path folder = home / "data";
    for (const fs::path& file : Zeph::LocalDatabase::FilesIn(folder)) {
      if (fs::exists(file)) throw std::runtime_error("somebody lives here already");
    }
    Zeph::LocalDatabase::Place(engine::Package(Zeph::PackageFolder()), profile, folder);
  }

  fs::path ownHome, home;
  GameProcess game;
};

int Run(std::istream& lines, const std::string& name) {
  Walk walk;
  std::string text, played;
  const auto tell = [&](int number, const std::string& line, const char* failure) {
    const std::string picture = (name == "-" ? "stage" : name) + ".png";
    std::fprintf(stderr, "%s:%d: %s\n  %s\n", name.c_str(), number, failure, line.c_str());
    if (walk.SavePicture(picture)) std::fprintf(stderr, "  the screen: %s\n", picture.c_str());
    return 1;
  };
  for (int number = 1, last = 0; std::getline(lines, text); ++number) {
    try {
      if (!walk.Do(text)) continue;
      last = number;
      played = text;
    } catch (const LateFailure& failure) {
      return tell(last, played, failure.what());
    } catch (const std::exception& failure) {
      return tell(number, text, failure.what());
    }
  }
  if (walk.End()) return 0;
  std::fprintf(stderr, "%s: the game broke off at its end\n", name.c_str());
  return 1;
}

}  // namespace

int main(int count, char** words) {
  engine::BeThrifty();  // as the game does: a walk takes the memory that a player's game takes
  if (count != 2) {
    std::fprintf(stderr, "stage FILE.walk   plays a walk through the game; - reads it from standard input\n");
    return 2;
  }
  const std::string name = words[1];
  if (name == "-") return Run(std::cin, name);
  std::ifstream file(name);
  if (file) return Run(file, name);
  std::fprintf(stderr, "%s can't be read\n", words[1]);
  return 2;
}
