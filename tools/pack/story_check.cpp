#include "pack/story_check.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <limits>
#include <map>
#include <regex>
#include <set>
#include <sstream>
#include <string_view>
#include <vector>

#include "engine/scene/style.h"
#include "pack/files.h"
#include "pack/refusal.h"
#include "pack/story_sight.h"
#include "scenario/script/novel_script_loader.h"
#include "scenario/script/tag_kinds.h"

namespace pack {

namespace fs = std::filesystem;
using namespace Zeph::Novel;

namespace {

using Names = std::vector<std::string>;

std::string Place(const fs::path& file, int line) { return file.string() + ":" + std::to_string(line) + ": "; }

bool Holds(const Names& names, std::string_view name) { return std::ranges::find(names, name) != names.end(); }

Names WordsOf(std::string_view text) {
  std::istringstream words{std::string(text)};
  return {std::istream_iterator<std::string>(words), {}};
}

/// What the tags before have made, by what the tags that address it begin with. The longer beginnings come first.
constexpr std::string_view FAMILIES[] = {"persona_", "bg_",           "still_",  "item_window_", "cutin_",
                                         "title_",   "effect_movie_", "effect_", "movie_"};
/// These follow fades and shakes, too, and know themselves by a part of a name.
constexpr size_t FOLLOWERS = 5;
const Names ALWAYS_THERE{"messageframe", "camera"};

/// For longer no story stands still.
constexpr int A_MINUTE = 60'000;

class Check {
 public:
  Check(const fs::path& from, const Script& read) : file(from), script(read) {}

  void Run(const std::string& text) {
    CheckLines(text);
    if (script.empty()) Refuse(1, "a story ends with [scene]");
    for (const Tag& tag : script) CheckTag(tag);
    CheckEnds();
    for (size_t i = 1; i < script.size(); ++i) CheckWay(i);
    CheckQuestions();
    CheckBranches();
    for (const Tag& tag : script) CheckNames(tag);
    CheckSight(file, script);
  }

 private:
  [[noreturn]] void Refuse(int line, const std::string& reason) const { throw Refusal(Place(file, line) + reason); }
  [[noreturn]] void Refuse(const Tag& tag, const std::string& reason) const { Refuse(tag.lineNumber, reason); }

  // ---------------------------------------------------------------- what is written

  /// The game passes over what it can't read, and nobody would hear of it.
  void CheckLines(const std::string& text) const {
    std::map<int, int> begun, read;
    for (const Tag& tag : script) ++read[tag.lineNumber];
    std::istringstream lines(text);
    int number = 0, opened = 0;  // the line in which a tag has begun that isn't closed
    for (std::string line; std::getline(lines, line);) {
      ++number;
      if (line.find('\r') != line.npos) Refuse(number, "lines end with a line feed alone");
      begun[number] = line.starts_with(';') ? 0 : line.starts_with('*') ? 1 : CountTags(line, number, opened);
    }
    for (const auto& [line, count] : begun) {
      if (read[line] != count)
        Refuse(line,
               "there is a tag here that nobody can read: [name word=value word=value], one blank between them");
    }
  }

  int CountTags(const std::string& line, int number, int& opened) const {
    int begun = 0;
    for (const char sign : line) {
      if (sign == '[') {
        if (opened) Refuse(opened, "a tag that begins here has no ]");
        ++begun;
        opened = number;
      } else if (opened) {
        if (sign == ']') opened = 0;
      } else if (!std::isspace(static_cast<unsigned char>(sign))) {
        Refuse(number, "what stands outside brackets is never read");
      }
    }
    return begun;
  }

  void CheckTag(const Tag& tag) const {
    const TagKind* kind = FindTagKind(tag.Name);
    if (!kind) Refuse(tag, "there is no tag \"" + tag.Name + "\"");
    for (const std::string& word : WordsOf(kind->needs)) {
      const std::string bare = word.substr(0, word.find(':'));
      if (tag.Text(bare).empty()) Refuse(tag, "[" + tag.Name + "] needs \"" + bare + "\"");
    }
    for (const auto& [word, value] : tag.Attrs) {
      const std::string_view takes = Takes(*kind, word);
      if (takes.empty()) Refuse(tag, "[" + tag.Name + "] knows no \"" + word + "\"");
      CheckValue(tag, word, takes);
    }
  }

  void CheckValue(const Tag& tag, const std::string& word, std::string_view takes) const {
    const std::string& value = tag.Text(word);
    const auto refuse = [&](const std::string& what) {
      Refuse(tag, "\"" + word + "\" is " + what + " \"" + value + "\"");
    };
    engine::Color color;
    if (takes == "color" && !engine::ReadHtmlColor(value, color)) refuse("a colour such as #ff9a4a, not");
    if (takes == "whole" && tag.Int(word, 1) != tag.Int(word, 2)) refuse("a whole number, not");
    constexpr float none = std::numeric_limits<float>::max();
    if ((takes == "number" || takes == "ms") && tag.Float(word, none) == none) refuse("a number, not");
    if (takes == "ms" && tag.Int(word) > A_MINUTE)
      Refuse(tag, "\"" + word + "\" is in milliseconds: nobody waits longer than a minute");
    if (takes == "name" && value.find(',') != value.npos)
      Refuse(tag, "[" + tag.Name + "] takes one name as \"" + word + "\", not \"" + value + "\"");
    if (takes == "speaker") CheckSpeaker(tag);
    if (takes == "words" || takes == "speaker" || takes == "title") CheckWords(tag, value, takes == "words");
    if (takes.find_first_of("|,") != takes.npos) CheckChoice(tag, word, takes);
  }

  /// What the game can't read in a text it shows as it is written.
  void CheckWords(const Tag& tag, std::string text, bool hasSigns) const {
    static const std::regex signs(R"(\{user\}|\{[^:{}\n]+:[^{}\n]+\})");
    if (hasSigns && text.find('{') != text.npos) text = std::regex_replace(text, signs, "");
    constexpr std::string_view broken[] = {"{", "}", "\\", "｛", "｝", "￥n", "￥ｎ", "¥ｎ", "¥N"};
    if (std::ranges::none_of(broken, [&](auto sign) { return text.find(sign) != text.npos; })) return;
    Refuse(tag, hasSigns ? "signs of this text would be seen: there are {user}, {硝子:ガラス} within a line, and ¥n"
                         : "signs of this text would be seen: a name or a title has none");
  }

  /// "標・user" are two who speak at once.
  void CheckSpeaker(const Tag& plate) const {
    std::string latin = plate.Text("val");
    std::ranges::replace_if(latin, [](unsigned char sign) { return !std::isalpha(sign); }, ' ');
    for (const std::string& name : WordsOf(latin)) {
      if (name != "user" && name != "direction")
        Refuse(plate, "\"" + name + "\" is nobody: only user and direction are written in Latin letters");
    }
  }

  void CheckChoice(const Tag& tag, const std::string& word, std::string_view takes) const {
    std::string all(takes);
    std::ranges::replace_if(all, [](char sign) { return sign == '|' || sign == ','; }, ' ');
    const Names values = WordsOf(all);
    for (const std::string& said : takes.find(',') != takes.npos ? tag.List(word) : Names{tag.Text(word)}) {
      if (!Holds(values, said)) Refuse(tag, "\"" + word + "\" is one of: " + all + "; not \"" + said + "\"");
    }
  }

  // ---------------------------------------------------------------- the way through it

  void CheckEnds() const {
    if (!script.front().Is("ip_set")) Refuse(script.front(), "a story begins with [ip_set]");
    if (!script.back().Is("scene")) Refuse(script.back(), "a story ends with [scene]");
    for (const std::string_view once : {"ip_set", "scene"}) {
      const auto first = std::ranges::find(script, once, &Tag::Name);
      const auto second = std::find_if(first + 1, script.end(), [&](const Tag& tag) { return tag.Is(once); });
      if (second != script.end()) Refuse(*second, "a story has one [" + std::string(once) + "]");
    }
  }

  /// Reading never goes on from these to the tag behind them, and only jumps pass a label.
  void CheckWay(size_t i) {
    const Tag &tag = script[i], &before = script[i - 1];
    const bool isLeft = before.Is("jump") || before.Is("if") || before.Is("dialog_show");
    if (!tag.Is("target")) {
      if (isLeft) Refuse(tag, "nobody comes here: behind [" + before.Name + "] stands a label");
    } else {
      const std::string& label = tag.Text("name");
      if (!isLeft) Refuse(tag, "only jumps pass a label: the lines before " + label + " end with a [jump]");
      if (!wanted.contains(label)) Refuse(tag, "no tag before it leads to " + label);
      if (!labels.insert(label).second) Refuse(tag, "there are two labels " + label);
    }
    if (tag.Text("fin") == "true" && !before.Is("skip_stop"))
      Refuse(tag, "whoever skips would never know which ending this is: before its card stands [skip_stop]");
    for (const std::string& target : WaysFrom(tag)) {
      const auto isTarget = [&](const Tag& other) { return other.Is("target") && other.Text("name") == target; };
      if (std::find_if(script.begin() + i, script.end(), isTarget) == script.end())
        Refuse(tag, "there is no label " + target + " further on");
      wanted.insert(target);
    }
  }

  /// What was answered is kept by the numbers in the labels. So a question that has gone takes its number with it,
  /// and a new one may stand anywhere.
  void CheckQuestions() const {
    AnswerLabel next{1, 1};
    std::set<int> asked;
    for (size_t i = 0; i < script.size(); ++i) {
      const Tag& tag = script[i];
      if (tag.Is("dialog_load")) {
        const auto label = AnswerLabel::Read(tag.Text("target"));
        if (label && next.answer == 1) next.question = label->question;
        if (next.question > 9 || next.answer > 4) Refuse(tag, "a story has up to 9 questions with up to 4 answers");
        if (tag.Text("target") != next.Text()) Refuse(tag, "the next answer leads to " + next.Text());
        if (next.answer == 1 && !asked.insert(next.question).second)
          Refuse(tag, "there are two questions " + std::to_string(next.question));
        if (!script[i + 1].Is("dialog_load") && !script[i + 1].Is("dialog_show"))
          Refuse(script[i + 1], "behind the answers stands [dialog_show]");
        ++next.answer;
      } else if (tag.Is("dialog_show")) {
        if (next.answer < 3) Refuse(tag, "a question has two answers at least");
        next = {next.question + 1, 1};
      }
    }
  }

  /// Earlier answers choose one way a story.
  void CheckBranches() const {
    const Tag* first = nullptr;
    for (const Tag& tag : script) {
      if (!tag.Is("if")) continue;
      if (first) Refuse(tag, "a story has one [if]");
      first = &tag;
      int way = 0;
      for (const std::string& target : tag.List("target")) {
        const std::string label = "*if1-t" + std::to_string(++way);
        if (target != label) Refuse(tag, "way " + std::to_string(way) + " is called " + label);
      }
    }
  }

  // ---------------------------------------------------------------- who is called how

  void CheckNames(const Tag& tag) {
    if (tag.Is("fade_in") || tag.Is("fade_out") || tag.Is("shake_on")) {
      for (const std::string& name : tag.List(tag.Is("shake_on") ? "name" : "target")) {
        if (!followers.contains(name) && !Holds(ALWAYS_THERE, name)) RefuseStranger(tag, name);
      }
      return;
    }
    const auto family =
        std::ranges::find_if(FAMILIES, [&](std::string_view each) { return tag.Name.starts_with(each); });
    if (family == std::end(FAMILIES)) return;
    if (!tag.Name.ends_with("_load")) {
      for (const char* word : {"name", "on", "off"}) {
        for (const std::string& name : tag.List(word)) {
          if (!IsKnown(*family, name)) RefuseStranger(tag, name);
        }
      }
      return;
    }
    const std::string name = tag.Text("name", *family == "effect_" ? "ef1" : "cef1");
    if (family < FAMILIES + FOLLOWERS) CheckFollower(tag, *family, name);
    known.insert({*family, name});
  }

  /// Layers answer to the tags of title cards, too.
  bool IsKnown(std::string_view family, const std::string& name) const {
    return known.contains({family, name}) ||
           (family == "title_" && (known.contains({"bg_", name}) || known.contains({"still_", name})));
  }

  void CheckFollower(const Tag& tag, std::string_view family, const std::string& name) {
    for (const std::string& other : ALWAYS_THERE) RefuseLikeness(tag, name, other);
    for (const auto& [other, itsFamily] : followers) {
      if (other != name || itsFamily != family) RefuseLikeness(tag, name, other);
    }
    followers.emplace(name, family);
  }

  void RefuseLikeness(const Tag& tag, const std::string& name, const std::string& other) const {
    if (name.find(other) != name.npos || other.find(name) != other.npos)
      Refuse(tag,
             "\"" + name + "\" and \"" + other + "\" would answer to each other's tags: no name holds another");
  }

  [[noreturn]] void RefuseStranger(const Tag& tag, const std::string& name) const {
    Refuse(tag, "[" + tag.Name + "]: nothing before it has loaded \"" + name + "\"");
  }

  const fs::path& file;
  const Script& script;
  std::set<std::string> labels, wanted;
  std::map<std::string, std::string_view> followers;  // with their families
  std::set<std::pair<std::string_view, std::string>> known;
};

}  // namespace

Script ReadStory(const fs::path& file) {
  const std::string text = ReadFile(file);
  Script script = NovelScriptLoader::Load(text);
  Check(file, script).Run(text);
  return script;
}

std::vector<std::string> WaysFrom(const Tag& tag) {
  return tag.Is("jump") || tag.Is("if") || tag.Is("dialog_load") ? tag.List("target") : Names();
}

std::string PlaceOf(const fs::path& file, const Tag& tag) { return Place(file, tag.lineNumber); }

}  // namespace pack
