#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Zeph::UtilString {

/// All texts in their order, with nothing between them.
std::string BuildString(const std::vector<std::string>& msg);

/// Without what nobody sees at both ends.
std::string Trimmed(std::string_view text);

/// Puts each value where its number stands: "{0}個", or "{0:D3}" for at least three digits. Braces around anything
/// else stay as they are.
std::string Fill(std::string_view pattern, const std::vector<std::string>& values);

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  const auto text = [](const auto& value) {
    if constexpr (std::is_integral_v<std::remove_cvref_t<decltype(value)>>) {
      return std::to_string(value);
    } else {
      return std::string(value);
    }
  };
  return Fill(pattern, {text(values)...});
}

}  // namespace Zeph::UtilString
