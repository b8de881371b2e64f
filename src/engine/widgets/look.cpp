/*
 * Reads one control's style out of the attribute texts that the app's styles keep for it. Each
 * getter looks its attribute up by name; numbers are parsed anew at every call, colours and
 * pictures are fetched from the app by the name found. A missing attribute gives the caller's
 * fallback, or null for a picture.
 */
#include "engine/widgets/look.h"

#include <cstdlib>
#include <vector>

#include "engine/app.h"

namespace engine {

namespace {

/// "24 8.5": as many numbers as there are.
std::vector<float> ReadNumbers(std::string_view text) {
  // strtof reads up to a terminator, which a string_view needn't have.
  const std::string ended(text);
  std::vector<float> numbers;
  const char* at = ended.c_str();
  for (char* end = nullptr;; at = end) {
    const float number = std::strtof(at, &end);
    // Nothing more could be read: "24 8.5 x" ends here with 24 and 8.5.
    if (end == at) return numbers;
    numbers.push_back(number);
  }
}

}  // namespace

// Only a reference is kept, so the attributes have to outlive this Look.
Look::Look(std::string_view control, std::string_view name) : attributes(App::Get().styles.Look(control, name)) {}

std::string Look::Text(std::string_view attribute, std::string_view missing) const {
  const auto found = attributes.find(attribute);
  return found == attributes.end() ? std::string(missing) : found->second;
}

float Look::Number(std::string_view attribute, float missing) const {
  const std::vector<float> numbers = ReadNumbers(Text(attribute));
  return numbers.empty() ? missing : numbers[0];
}

Vec2 Look::Pair(std::string_view attribute, Vec2 missing) const {
  const std::vector<float> numbers = ReadNumbers(Text(attribute));
  return numbers.size() < 2 ? missing : Vec2{numbers[0], numbers[1]};
}

Color Look::Tint(std::string_view attribute, Color missing) const {
  const auto found = attributes.find(attribute);
  return found == attributes.end() ? missing : App::Get().styles.ColorNamed(found->second);
}

SpriteRef Look::Picture(std::string_view attribute) const {
  const auto found = attributes.find(attribute);
  return found == attributes.end() ? nullptr : App::Get().sprites.Find(found->second);
}

}  // namespace engine
