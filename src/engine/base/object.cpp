#include "engine/base/object.h"

namespace engine {

// Not in the header: each of the game's hundreds of kinds of objects would have its own copy.
Object::Object() : life(std::make_shared<bool>(true)) {}
Object::~Object() { *life = false; }

}  // namespace engine
