#pragma once

#include <string>

namespace engine {

/// Loads a part of the game that most evenings do without, for its libraries take longer to load than the game: a
/// module beside the program. Answers what it has under this name, or throws. It stays loaded, since such libraries
/// keep threads' data that can't be taken away.
void* LoadModule(const std::string& name, const char* symbol);

template <class T>
T& FromModule(const std::string& name, const char* symbol) {
  return *static_cast<T*>(LoadModule(name, symbol));
}

}  // namespace engine
