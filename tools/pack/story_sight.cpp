#include "pack/story_sight.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/style.h"
#include "pack/refusal.h"
#include "pack/story_check.h"

namespace pack {

using namespace Zeph::Novel;

namespace {

/// What a reader has before him. Each trouble is kept with the tag that brought it.
struct Sight {
  std::map<std::string, const Tag*> covers;  // over everything, by the tag that takes each away
  const Tag* closed = nullptr;               // the window for the words
  const Tag* unread = nullptr;               // a line for which there was no time yet
  bool isNovelMode = false;                  // lines gather on a page of their own, and go together

  /// Whatever is in the way on one of two ways is in the way where they meet.
  void Join(const Sight& other) {
    covers.insert(other.covers.begin(), other.covers.end());
    if (!closed) closed = other.closed;
    if (!unread) unread = other.unread;
    isNovelMode |= other.isNovelMode;
  }
};

/// How many lines of the window a text takes. A line holds 15 signs, or twice as many Latin ones; a reader's name
/// has up to 6.
int LinesOf(const std::string& message) {
  static const std::regex name(R"(\{user\})"), reading(R"(\{([^:{}]+):[^{}]+\})");
  const std::string text = std::regex_replace(std::regex_replace(message, name, "＠＠＠＠＠＠"), reading, "$1");
  int lines = 1, used = 0;
  for (const unsigned char byte : text) {
    const bool isWithin = (byte & 0xC0) == 0x80;  // a sign that has begun
    const int width = byte == '\n' || isWithin ? 0 : byte < 0x80 ? 1 : 2;
    if (byte == '\n' || used + width > 30) {
      ++lines;
      used = 0;
    }
    used += width;
  }
  return lines;
}

class Reader {
 public:
  Reader(const std::filesystem::path& from, const Script& read) : file(from), script(read) {
    now.closed = &script.front();
  }

  void Read() {
    std::map<std::string, Sight> brought;  // to each label
    std::vector<std::string> ways;
    for (const Tag& tag : script) {
      if (tag.Is("target")) now = brought[tag.Text("name")];
      Check(tag);
      Follow(tag);
      std::ranges::copy(WaysFrom(tag), std::back_inserter(ways));
      if (tag.Is("dialog_load")) continue;  // answers are given where the question stands
      for (const std::string& label : ways) brought[label].Join(now);
      ways.clear();
    }
  }

 private:
  void Check(const Tag& tag) const {
    if (now.unread && EndsLine(tag) && !IsWindowClosed())
      Refuse(*now.unread,
             "nobody can read this: no [p] stands before " + Named(tag) + "; what goes on by itself has a [wait]");
    if (tag.Is("message") && !tag.Has("size") && !now.isNovelMode && LinesOf(tag.Text("val")) > 2)
      Refuse(tag, "nobody can read this to its end: the window has two lines, of 15 signs each");
    if (now.unread && IsWindowClosed() && (EndsLine(tag) || tag.Is("p")))
      Refuse(*now.unread, "nobody can read this: the window is closed since " + Named(*now.closed) +
                              ", and [messageframe_show] opens it");
    for (const auto& [end, cover] : now.covers) {
      if (IsBelow(tag, *cover))
        Refuse(tag, "nobody sees this: " + Named(*cover) + " lies over it, and only " + end + " takes that away");
    }
  }

  /// Only what waits for the reader or goes by itself: pictures and words may get ready under a cover.
  bool IsBelow(const Tag& tag, const Tag& cover) const {
    return (IsTimeToRead(tag) && !tag.Is("wait")) || tag.Is("movie_show") || (IsCard(tag) && !IsCard(cover));
  }

  bool IsWindowClosed() const { return now.closed && !now.isNovelMode; }

  static bool IsTimeToRead(const Tag& tag) {
    return tag.Is("p") || tag.Is("dialog_show") || (tag.Is("wait") && tag.Int("time") > 0);
  }

  /// A line stands until the reader turns the page, for a [wait] or beside a question.
  bool EndsLine(const Tag& tag) const {
    if (tag.Is("scene") || tag.Name.starts_with("novel_mode_") || !EndOfCover(tag).empty()) return true;
    return !now.isNovelMode &&
           (tag.Is("message") || tag.Is("cm") || tag.Is("cmp") || tag.Is("er") || ClosesWindow(tag));
  }

  void Follow(const Tag& tag) {
    if (tag.Is("message")) now.unread = &tag;
    const bool isSeen = now.covers.empty() && !IsWindowClosed();
    if (IsTimeToRead(tag) && (isSeen || !tag.Is("wait"))) now.unread = nullptr;
    if (tag.Name.starts_with("novel_mode_")) now.isNovelMode = tag.Is("novel_mode_on");
    if (ClosesWindow(tag)) now.closed = &tag;
    if (OpensWindow(tag)) now.closed = nullptr;
    if (tag.Is("title_load")) cards.insert(tag.Text("name"));
    if (const std::string end = EndOfCover(tag); !end.empty()) now.covers.emplace(end, &tag);
    now.covers.erase(End(tag.Is("suck_off") ? "screen_hide" : tag.Name, tag));
  }

  static bool ClosesWindow(const Tag& tag) {
    return tag.Is("messageframe_hide") || tag.Is("novel_mode_on") || (tag.Is("fade_out") && MeansWindow(tag));
  }
  /// A question brings the window back by itself.
  bool OpensWindow(const Tag& tag) const {
    return tag.Is("messageframe_show") || (tag.Is("fade_in") && MeansWindow(tag)) ||
           (tag.Is("dialog_show") && !now.isNovelMode);
  }
  static bool MeansWindow(const Tag& tag) {
    const auto names = tag.List("target");
    return std::ranges::find(names, "messageframe") != names.end();
  }

  /// Layers of the stage answer to [title_show], too.
  bool IsCard(const Tag& tag) const { return tag.Is("title_show") && cards.contains(tag.Text("name")); }

  /// The tag that takes away what this one lays over everything. None for what covers nothing.
  std::string EndOfCover(const Tag& tag) const {
    if (IsCard(tag)) return End("title_hide", tag);
    engine::Color color = engine::Black;
    engine::ReadHtmlColor(tag.Text("color"), color);
    const bool isScreen = tag.Is("screen_show") || tag.Is("suck_on");
    return isScreen && tag.Text("pos") != "back" && color.a == 1 ? End("screen_hide", tag) : "";
  }
  static std::string End(const std::string& name, const Tag& begin) {
    return "[" + name + " name=" + begin.Text("name", "sc") + "]";
  }

  static std::string Named(const Tag& tag) {
    return "[" + tag.Name + "] in line " + std::to_string(tag.lineNumber);
  }
  [[noreturn]] void Refuse(const Tag& tag, const std::string& reason) const {
    throw Refusal(PlaceOf(file, tag) + reason);
  }

  const std::filesystem::path& file;
  const Script& script;
  Sight now;
  std::set<std::string> cards;
};

}  // namespace

void CheckSight(const std::filesystem::path& file, const Script& script) { Reader(file, script).Read(); }

}  // namespace pack
