#pragma once

#include <charconv>
#include <optional>
#include <string_view>
#include <system_error>

namespace engine {

/// The number that a text is; none when it is anything more or less.
template <class Number>
std::optional<Number> ReadNumber(std::string_view text) {
  Number number{};
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number);
  return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

}  // namespace engine
