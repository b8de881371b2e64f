/*
 * Reads a colour the way HTML writes it, as a lower-case name or as hex digits after a #. A name
 * is swapped for its hex text first, so both forms pass through the same widening to eight digits,
 * the same check and the same split into bytes. When it answers false, the caller's color is
 * untouched.
 */
#include <cctype>
#include <cstdlib>

#include "engine/scene/style.h"

namespace engine {

bool ReadHtmlColor(std::string_view text, Color& color) {
  static const std::map<std::string, const char*, std::less<>> names = {
      {"black", "#000000"},  {"white", "#ffffff"},  {"red", "#ff0000"},       {"green", "#008000"},
      {"blue", "#0000ff"},   {"yellow", "#ffff00"}, {"cyan", "#00ffff"},      {"aqua", "#00ffff"},
      {"lime", "#00ff00"},   {"gray", "#808080"},   {"grey", "#808080"},      {"silver", "#c0c0c0"},
      {"navy", "#000080"},   {"teal", "#008080"},   {"olive", "#808000"},     {"maroon", "#800000"},
      {"orange", "#ffa500"}, {"purple", "#800080"}, {"magenta", "#ff00ff"},   {"fuchsia", "#ff00ff"},
      {"brown", "#a52a2a"},  {"pink", "#ffc0cb"},   {"lightblue", "#add8e6"}, {"darkblue", "#00008b"}};
  if (const auto named = names.find(text); named != names.end()) text = named->second;
  if (!text.starts_with('#')) return false;
  std::string digits(text.substr(1));
  if (digits.size() == 3 || digits.size() == 4) {
    std::string twice;
    // Each digit stands for two equal ones: "f80" becomes "ff8800", and the full alpha added below
    // makes it "ff8800ff".
    for (const char digit : digits) twice.append(2, digit);
    digits = twice;
  }
  if (digits.size() == 6) digits += "ff";
  if (digits.size() != 8) return false;
  for (const char digit : digits) {
    // strtoul would stop at a wrong character and still answer a number.
    if (!std::isxdigit(static_cast<unsigned char>(digit))) return false;
  }
  const unsigned long value = std::strtoul(digits.c_str(), nullptr, 16);
  const auto part = [value](int shift) { return static_cast<int>(value >> shift & 255); };
  color = Color::Bytes(part(24), part(16), part(8), part(0));
  return true;
}

}  // namespace engine
