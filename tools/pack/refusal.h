#pragma once

#include <stdexcept>

namespace pack {

/// Content that breaks a rule. The text names the file, the entry in it, and what the rule wants.
struct Refusal : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace pack
