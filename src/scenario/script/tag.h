#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zeph::Novel {

/// One command of a story's script: "[bg_show name=sea time=800]".
class Tag {
 public:
  using Attributes = std::map<std::string, std::string, std::less<>>;

  Tag() = default;
  /// With or without its brackets. What appears, vanishes or moves takes 500 ms unless it says otherwise. A word
  /// without "=" is a mistake, and thrown.
  explicit Tag(std::string text, int line = 0);

  std::string Name;
  Attributes Attrs;
  /// The text that it was made from, for whoever has to be told of it.
  std::string tagLine;
  /// Where it began in its script; 0 for a tag that doesn't stand there.
  int lineNumber = 0;

  bool Is(std::string_view name) const { return Name == name; }
  bool Has(std::string_view attribute) const { return Attrs.find(attribute) != Attrs.end(); }
  const std::string& Text(std::string_view attribute) const;
  std::string Text(std::string_view attribute, std::string_view missing) const;
  /// What isn't a number counts as missing.
  int Int(std::string_view attribute, int missing = 0) const;
  float Float(std::string_view attribute, float missing = 0) const;
  /// "shirube,toki" in parts. An attribute that isn't there has none.
  std::vector<std::string> List(std::string_view attribute) const;
};

using Script = std::vector<Tag>;

// Questions and branches are known by their labels. Their numbers have one digit and count from 1.

/// "*q2-a1": the answer 1 to question 2.
struct AnswerLabel {
  int question = 0, answer = 0;
  std::string Text() const;
  static std::optional<AnswerLabel> Read(std::string_view label);
};

/// "*if1-t3": the third way to go on at branching 1.
struct BranchLabel {
  int number = 0, branch = 0;
  static std::optional<BranchLabel> Read(std::string_view label);
};

}  // namespace Zeph::Novel
