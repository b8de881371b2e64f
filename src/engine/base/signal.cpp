#include "engine/base/signal.h"

namespace engine {

template class Signal<>;

}  // namespace engine
