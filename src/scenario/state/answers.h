#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zeph::Novel {

/// What a reader has answered to the questions of one story, each in its question's place; 0 where there was none.
class Answers {
 public:
  Answers() = default;
  /// "2,0,1".
  explicit Answers(std::string_view stored);

  int At(int question) const;
  void Set(int question, int answer);
  const std::vector<int>& All() const { return given; }
  bool IsEmpty() const { return given.empty(); }
  std::string Text() const;

 private:
  std::vector<int> given;
};

}  // namespace Zeph::Novel
