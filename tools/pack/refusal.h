#pragma once

#include <algorithm>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

namespace pack {

/// Content that breaks a rule. The text names the file, the entry in it, and what the rule wants.
struct Refusal : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Gathers refusals, so that one build names all that is wrong and not one thing after the other.
class Refusals {
 public:
  /// Goes on behind the step, whether it was refused or not.
  template <class Step>
  void Gather(const Step& step) {
    try {
      step();
    } catch (const Refusal& refusal) {
      std::istringstream faults(refusal.what());
      for (std::string fault; std::getline(faults, fault);) {
        if (std::ranges::find(all, fault) == all.end()) all.push_back(fault);  // two steps may see the same
      }
    }
  }
  /// Refuses with all of them, if there are any.
  void End() const {
    std::string text;
    for (const std::string& fault : all) text += (text.empty() ? "" : "\n") + fault;
    if (!text.empty()) throw Refusal(text);
  }

 private:
  std::vector<std::string> all;
};

}  // namespace pack
