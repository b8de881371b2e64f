#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/app.h"
#include "engine/base/geometry.h"
#include "engine/base/log.h"
#include "stage/line.h"

namespace engine {
class Offscreen;
}
namespace Zeph {
class MasterDataPack;
}

/// Plays the game without a window, on the walk's own clock. What doesn't hold is thrown in words.
///
/// A walk is a file of lines; a # begins a comment, "a text" may hold spaces. A place on the screen is the name of
/// a control, a text that it shows, or two numbers: units from the top left.
///
///   home FOLDER                 where the player's things lie; without it each walk has a new home
///   profile new|played          whose home it is, before the first `open`
///   open [PAGE]                 starts the game, again if it runs already
///   screen WIDTH HEIGHT         from here on, in pixels: 640 1422 is a tall phone's, 640 1136 the usual one
///   kill                        ends it as a phone does
///
///   tap PLACE                   hold PLACE SECONDS             drag PLACE PLACE SECONDS
///   type TEXT                   back                           wait SECONDS
///   wheel PLACE NOTCHES         down is positive
///   until CLAIM                 plays on until it holds, for 30 seconds at most
///   expect CLAIM                fails unless it holds now
///   picture FILE.png
///
/// Few lines need a `wait` between them. A finger waits until what it names is there, uncovered, switched on and
/// standing still, for 5 seconds at most; so does typing for its field. After an `until` it takes half a second, as
/// a player does who sees what has come. It doesn't wait for the lock that follows a tap (0.4 seconds): so a walk
/// can tap too fast, and has a `wait 0.5` between two taps that both count.
///
///   read STAGE [again]          begins a story, as a first reading or as a replay
///   read on                     taps on to its next question, or to what comes at its end
///
///   request PATH {ARGUMENTS}    asks the game's own server; what it answers is printed where `expect answer` fails.
///                               An argument "SELECT ..." is looked up in the player's databases
///   table NAME FILE.csv         fills a table of the game, or a list of the player's; nothing of it is kept.
///                               Who counts stories, cards or stills does it in one of his own: theirs grow
///
/// What the game logs as an error fails the walk, unless the next line expects it: a step that has thrown is no
/// more than a line in the log, and the page may look well.
///
/// Claims: page NAME, text "TEXT", no "TEXT" (or gone), sound CUE, picture NAME SPRITE, answer /json/pointer VALUE
/// (of the last request), row "SQL" VALUE (the first row, its columns joined by |; "before" is what it was when the
/// walk first asked for it), error "TEXT" (in the log).
class Performer {
 public:
  struct Setup {
    std::filesystem::path home;
    std::string page;
    std::string screen;  // the last line that set it
    double clock = 0;    // seconds that the walk has lasted
  };
  explicit Performer(const Setup& setup);
  ~Performer();

  static bool Knows(const std::string& command) { return commands.contains(command); }
  void Do(const Line& line);
  /// Throws when the game has logged an error that no line has expected. Each line but one that expects an error
  /// asks this first.
  void HearNoError();
  double Clock() const { return start + app.GameTime(); }
  void SavePicture(const std::filesystem::path& file);

 private:
  static const std::map<std::string, std::function<void(Performer&, const Line&)>> commands;

  void Perform(const Line& line);
  void Tap(const Line& line);
  void Hold(const Line& line);
  void Drag(const Line& line);
  void Type(const Line& line);
  void Back(const Line& line);
  void Wheel(const Line& line);
  void Wait(double seconds);
  void SetScreen(const Line& line);
  void Expect(const Line& line);
  void Request(const Line& line);
  void Table(const Line& line);
  void Read(const Line& line);
  void ReadOn();

  /// Why a claim doesn't hold; empty when it does.
  std::string Fault(const Line& claim);
  bool HasLogged(const std::string& error);
  /// Plays on as long as there is a fault.
  void Until(const std::function<std::string()>& fault, double seconds);
  /// The game's tables. Waits until they have been read.
  Zeph::MasterDataPack& Tables();
  std::string PageNow() const;
  bool IsHeard(const std::string& cue) const;
  bool IsPictured(const std::string& name, const std::string& sprite) const;
  bool IsShown(const std::string& text) const;
  /// The value in the last request's answer at a place like "/table/user_quest/0/quest_id".
  std::string InAnswer(const std::string& place) const;

  /// The place that a line wants to touch, and why it can't be touched yet.
  struct Target {
    std::string trouble;
    bool isInReach = false;
    engine::Vec2 place;
  };
  Target Find(const Line::Word& wanted) const;
  engine::Vec2 PlaceOf(const Line::Word& wanted);
  engine::Vec2 PlaceOf(const Line& line, size_t from);
  void Press(engine::Vec2 place, double seconds);
  void Frame();

  double start;
  std::vector<std::string> begun;  // cues, since the last line that did something
  const engine::Object ears;
  std::mutex sync;                  // workers log, too
  std::vector<std::string> errors;  // since the last line
  engine::LogSink printed;
  engine::App app;
  int width = 640, height = 1136;
  std::unique_ptr<engine::Offscreen> screen;
  std::string answer = "null";
  std::map<std::string, std::string> firstSeen;  // by their SQL
  double seenAt = -1;                            // when the last `until` held
  std::string news;                              // what the last line printed, shown when the next one fails
};
