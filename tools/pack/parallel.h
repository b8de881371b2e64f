#pragma once

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

namespace pack {

/// As many as the build allows, which knows how much memory there is, or as there are cores.
inline size_t Workers() {
  const char* allowed = std::getenv("PACK_JOBS");
  return std::max(1, allowed ? std::atoi(allowed) : static_cast<int>(std::thread::hardware_concurrency()));
}

/// Does job(0) to job(count - 1) side by side. The first fault ends the work and is thrown on.
template <typename Job>
void ForEachOfMany(size_t count, const Job& job) {
  std::atomic<size_t> next = 0;
  std::exception_ptr fault;
  std::once_flag isFirst;
  const auto work = [&] {
    for (size_t i; (i = next++) < count;) {
      try {
        job(i);
      } catch (...) {
        std::call_once(isFirst, [&] { fault = std::current_exception(); });
        next = count;
      }
    }
  };
  {
    std::vector<std::jthread> workers;
    for (size_t i = 0; i < std::min(Workers(), count); ++i) workers.emplace_back(work);
  }
  if (fault) std::rethrow_exception(fault);
}

}  // namespace pack
