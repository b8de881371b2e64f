/*
 * Reads typed values from the attributes of one layout element. Each reader goes through Find,
 * which notes the attribute as asked for, and hands a value that it can't use to Refuse, which
 * logs it with the layout's place; the caller then gets the same answer as for a missing one.
 * ReadAlign stands apart and turns words into a place without logging.
 */
#include "engine/scene/attributes.h"

#include <algorithm>
#include <cstdlib>
#include <pugixml.hpp>

#include "engine/base/log.h"

namespace engine {

/// Whoever asks for a word reads it.
pugi::xml_attribute Attributes::Find(const char* name) const {
  const pugi::xml_attribute found = xml.attribute(name);
  // The hash comes from the attribute's handle and not from its text, so the same name on another
  // element counts separately.
  if (found && asked) asked->push_back(found.hash_value());
  return found;
}

bool Attributes::Has(const char* name) const { return !Find(name).empty(); }

std::string Attributes::Text(const char* name, std::string_view missing) const {
  const pugi::xml_attribute found = Find(name);
  return found ? found.value() : std::string(missing);
}

float Attributes::Number(const char* name, float missing) const {
  const pugi::xml_attribute found = Find(name);
  if (!found) return missing;
  char* end = nullptr;
  const float number = std::strtof(found.value(), &end);
  // The whole value has to be used up: "12px" stops at the p and is refused, and an empty value
  // has no digits to move the end.
  if (end != found.value() && *end == 0) return number;
  Refuse(found, "a number");
  return missing;
}

bool Attributes::Flag(const char* name, bool missing) const {
  const pugi::xml_attribute found = Find(name);
  if (!found) return missing;
  const std::string_view word = found.value();
  if (word == "true" || word == "false") return word == "true";
  Refuse(found, "true or false");
  return missing;
}

std::string Attributes::OneOf(const char* name, std::initializer_list<std::string_view> words) const {
  const pugi::xml_attribute found = Find(name);
  if (!found) return {};
  if (std::find(words.begin(), words.end(), found.value()) != words.end()) return found.value();
  std::string all;
  for (const std::string_view word : words) all += (all.empty() ? "" : " or ") + std::string(word);
  Refuse(found, all);
  return {};
}

std::vector<float> Attributes::Numbers(const char* name, std::initializer_list<size_t> counts) const {
  std::vector<float> numbers;
  const pugi::xml_attribute found = Find(name);
  if (!found) return numbers;
  const char* at = found.value();
  // Each round starts where the last number ended, and strtof skips the spaces before the next.
  // "4, 5" stops at the comma with one number read and is refused below, whatever the counts are.
  for (char* end = nullptr;; at = end) {
    const float number = std::strtof(at, &end);
    if (end == at) break;
    numbers.push_back(number);
  }
  while (*at == ' ') ++at;
  if (*at == 0 && std::find(counts.begin(), counts.end(), numbers.size()) != counts.end()) return numbers;
  std::string wanted;
  for (const size_t count : counts) wanted += (wanted.empty() ? "" : " or ") + std::to_string(count);
  Refuse(found, wanted + (wanted == "1" ? " number" : " numbers"));
  return {};
}

void Attributes::Refuse(const pugi::xml_attribute& attribute, std::string_view wanted) const {
  Complain(std::string(attribute.name()) + "=\"" + attribute.value() + "\" should be " + std::string(wanted));
}

void Attributes::Complain(std::string_view what) const { LogError(place + ": " + std::string(what)); }

bool ReadAlign(std::string_view text, Vec2& align) {
  bool isKnown = true;
  while (!text.empty()) {
    // "middle-left" gives 1 / 2 = 0.5 upwards, then 0 across. The last word has no dash after it,
    // hence the limit on what is removed. An unknown word changes nothing, and the words after it
    // are still read.
    const std::string_view word = text.substr(0, text.find('-'));
    text.remove_prefix(std::min(text.size(), word.size() + 1));
    const auto says = [word](float& side, std::initializer_list<std::string_view> names) {
      const auto found = std::ranges::find(names, word);
      if (found != names.end()) side = static_cast<float>(found - names.begin()) / 2;
      return found != names.end();
    };
    isKnown &= says(align.x, {"left", "center", "right"}) || says(align.y, {"lower", "middle", "upper"});
  }
  return isKnown;
}

}  // namespace engine
