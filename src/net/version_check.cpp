#include "net/version_check.h"

#include <array>
#include <optional>
#include <string>

#include "engine/base/number.h"
#include "net/common.h"
#include "net/requests.h"

namespace Zeph::VersionCheck {
namespace {

std::optional<int> Number(std::string_view text) {
  const auto value = engine::ReadNumber<int>(text);
  return value && *value >= 0 ? value : std::nullopt;
}

using Parts = std::array<std::string_view, 3>;

/// What follows a third dot isn't looked at.
std::optional<Parts> Split(std::string_view version) {
  Parts parts;
  for (size_t i = 0; i < parts.size(); ++i) {
    const size_t dot = version.find('.');
    if (dot == std::string_view::npos && i + 1 < parts.size()) return std::nullopt;
    parts[i] = version.substr(0, dot);
    version.remove_prefix(dot == std::string_view::npos ? version.size() : dot + 1);
  }
  return parts;
}

std::optional<std::array<int, 3>> Numbers(std::string_view version) {
  const auto parts = Split(version);
  if (!parts) return std::nullopt;
  std::array<int, 3> numbers;
  for (size_t i = 0; i < numbers.size(); ++i) {
    const auto number = Number((*parts)[i]);
    if (!number) return std::nullopt;
    numbers[i] = *number;
  }
  return numbers;
}

}  // namespace

bool IsVersionUp() { return IsOlder(ApplicationVersion, Requests::LastWord().system.android_version_code); }

bool IsOlder(std::string_view version, std::string_view other) {
  const auto left = Numbers(version), right = Numbers(other);
  return left && right && *left < *right;
}

int ConvertCompareInteger(std::string_view bundleVersion) {
  const auto parts = Split(bundleVersion);
  std::string joined;
  for (const std::string_view part : parts.value_or(Parts())) joined += part;
  return Number(joined).value_or(0);
}

}  // namespace Zeph::VersionCheck
