#include "net/cache/load.h"

#include <array>

namespace Zeph {

ThreadManager& NextWorker() {
  static std::array<ThreadManager, 4> workers;
  static size_t next = 0;
  return workers[next++ % workers.size()];
}

}  // namespace Zeph
