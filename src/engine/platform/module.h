#pragma once

namespace engine {

/// Loads a module beside the program and answers its symbol of this name, or throws. Modules hold rarely used parts
/// whose libraries take longer to load than the whole game. They stay loaded: such libraries keep data for threads,
/// which can't be unloaded safely.
void* LoadModule(const char* name, const char* symbol);

template <class T>
T& FromModule(const char* name, const char* symbol) {
  return *static_cast<T*>(LoadModule(name, symbol));
}

}  // namespace engine
