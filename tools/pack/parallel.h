#pragma once

#include <algorithm>
#include <atomic>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

namespace pack {

/// Does job(0) to job(count - 1) on all cores. The first fault ends the work and is thrown on.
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
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    for (size_t i = 0; i < std::min(cores, count); ++i) workers.emplace_back(work);
  }
  if (fault) std::rethrow_exception(fault);
}

}  // namespace pack
