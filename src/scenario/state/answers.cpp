/*
 * Keeps answers in a list where question 1 has index 0, and turns it into comma-separated text and
 * back.
 */
#include "scenario/state/answers.h"

#include <charconv>

namespace Zeph::Novel {

Answers::Answers(std::string_view stored) {
  while (!stored.empty()) {
    const std::string_view one = stored.substr(0, stored.find(','));
    // Stays 0 if no number can be read, so later answers keep their places: "2,,1" gives 2, 0, 1.
    int answer = 0;
    std::from_chars(one.data(), one.data() + one.size(), answer);
    given.push_back(answer);
    stored.remove_prefix(std::min(stored.size(), one.size() + 1));
  }
}

int Answers::At(int question) const {
  const size_t place = static_cast<size_t>(question) - 1;
  return question > 0 && place < given.size() ? given[place] : 0;
}

void Answers::Set(int question, int answer) {
  if (question < 1) return;
  const size_t place = static_cast<size_t>(question) - 1;
  // Fills the gap with zeros: answering question 3 first with 1 gives "0,0,1".
  if (place >= given.size()) given.resize(place + 1);
  given[place] = answer;
}

std::string Answers::Text() const {
  std::string text;
  for (const int answer : given) text += (text.empty() ? "" : ",") + std::to_string(answer);
  return text;
}

}  // namespace Zeph::Novel
