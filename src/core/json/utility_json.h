#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

#include "core/date_time.h"

/// Reads a value of a server's answer as the kind that a screen needs, whether it came as a number or as a text. A
/// missing value (null) reads as 0, false or an empty text.
namespace Zeph::UtilityJson {

/// As people would write it: 12, 0.5, True. A text is itself.
std::string ChangeStringItem(const nlohmann::json& value);

// What can't be read gives the same as a missing value.

int ChangeIntItem(const nlohmann::json& value);
float ChangeFloatItem(const nlohmann::json& value);
bool ChangeBoolItem(const nlohmann::json& value);
/// The device's time for what is no date.
DateTime ChangeDateTime(std::string_view text);

// What can't be read throws std::invalid_argument.

int16_t ChangeShortItem(const nlohmann::json& value);
int64_t ChangeLongItem(const nlohmann::json& value);
uint64_t ChangeUlongItem(const nlohmann::json& value);

}  // namespace Zeph::UtilityJson
