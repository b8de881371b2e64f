#pragma once

#include <string>
#include <vector>

/// One line of a walk: words, of which "quoted ones" are texts. What begins with a { is one word up to its }.
struct Line {
  struct Word {
    std::string text;
    bool isQuoted = false;
  };
  std::vector<Word> words;

  /// Throws what is wrong with it. A # outside quotes begins a comment.
  static Line Read(const std::string& text);

  const std::string& Command() const { return words.front().text; }
  /// The word at a place; throws when it is missing.
  const Word& At(size_t index) const;
  float Number(size_t index) const;
  bool IsNumber(size_t index) const;
  /// Everything from a place on, as it was written but without quotes.
  std::string Rest(size_t from) const;
};
