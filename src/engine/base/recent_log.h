#pragma once

#include <string>
#include <vector>

#include "engine/base/log.h"

namespace engine {

struct LogLine {
  LogLevel level;
  std::string text;
};

/// The last lines of the log, the oldest first: whoever reports a fault adds them.
std::vector<LogLine> RecentLog();

}  // namespace engine
