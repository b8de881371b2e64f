#pragma once

#include <atomic>

namespace Zeph {

/// How a clearing goes that a worker does for a page. The two share it: the page may be gone first.
struct CacheDeleteStatus {
  std::atomic<bool> cacheClearEnd = false;
  std::atomic<int> result = 0;  // 200: well, 400: not

  void SetStatus(bool cacheClearStatus, int cacheClearResult) {
    result = cacheClearResult;
    cacheClearEnd = cacheClearStatus;
  }
};

}  // namespace Zeph
