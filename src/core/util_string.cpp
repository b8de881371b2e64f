/*
 * Cleans and fills in texts. Trimming works on whole characters as a reader sees them, while
 * filling a pattern copies it piece by piece and hands what stands between braces to a helper that
 * answers with a text or with nothing. Nothing here keeps state.
 */
#include "core/util_string.h"

#include <algorithm>
#include <charconv>
#include <numeric>
#include <optional>

#include "engine/text/utf.h"

namespace Zeph::UtilString {
namespace {

/// Takes a number off the front of a text.
std::optional<size_t> TakeNumber(std::string_view& text) {
  size_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Fails on no digit, a sign or a number too large for size_t; the text then keeps its front.
  if (error != std::errc()) return {};
  text.remove_prefix(static_cast<size_t>(end - text.data()));
  return number;
}

/// What stands for the inside of a pair of braces; none when that names no value.
std::optional<std::string> Resolve(std::string_view inside, const std::vector<std::string>& values) {
  const auto index = TakeNumber(inside);
  if (!index || *index >= values.size()) return {};
  std::string value = values[*index];
  // With "0:D3" and the value "7", ":D" and 3 are taken off and two zeros go in front: "007". A
  // longer value is never cut.
  if (inside.starts_with(":D")) {
    inside.remove_prefix(2);
    const size_t digits = TakeNumber(inside).value_or(0);
    if (digits > value.size()) value.insert(0, digits - value.size(), '0');
  }
  // Leftovers such as the "x" in "0x" make the whole pair of braces count as plain text.
  return inside.empty() ? std::optional(value) : std::nullopt;
}

}  // namespace

std::string Trimmed(std::string_view text) {
  auto characters = engine::Characters(text);  // whole ones: a joiner within one stays
  const auto first = std::ranges::find_if_not(characters, engine::IsBlank);
  characters.erase(characters.begin(), first);
  while (!characters.empty() && engine::IsBlank(characters.back())) characters.pop_back();
  if (characters.empty()) return {};
  // The characters are views into the text, so one range from the first to the last keeps the
  // blanks between them.
  return {characters.front().data(), characters.back().data() + characters.back().size()};
}

std::string BuildString(const std::vector<std::string>& msg) {
  return std::accumulate(msg.begin(), msg.end(), std::string());
}

std::string Fill(std::string_view pattern, const std::vector<std::string>& values) {
  std::string text;
  while (!pattern.empty()) {
    const size_t close = pattern.front() == '{' ? pattern.find('}') : std::string_view::npos;
    const auto value =
        close == std::string_view::npos ? std::nullopt : Resolve(pattern.substr(1, close - 1), values);
    // Without a value only the brace itself is copied, and the search goes on right behind it:
    // "{{0}" still gives "{" and the value. Values that were put in aren't searched again.
    text += value ? *value : std::string(1, pattern.front());
    pattern.remove_prefix(value ? close + 1 : 1);
  }
  return text;
}

}  // namespace Zeph::UtilString
