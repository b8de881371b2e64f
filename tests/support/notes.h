#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/log.h"

/// All that a step logs, line by line.
inline std::string NotesOf(const std::function<void()>& step) {
  std::string notes;
  const auto before =
      engine::SetLogSink([&notes](engine::LogLevel, std::string_view text) { notes += std::string(text) + "\n"; });
  step();
  engine::SetLogSink(before);
  return notes;
}
