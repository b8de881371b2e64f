#pragma once

#include <string_view>

#include "core/util_string.h"
#include "engine/base/log.h"

namespace Zeph::UtilDebug {

inline void LogMasterError(std::string_view text) { engine::LogError(text); }

template <class Value>
void LogMasterErrorFormat(std::string_view format, const Value& value) {
  engine::LogError(UtilString::Format(format, value));
}

}  // namespace Zeph::UtilDebug
