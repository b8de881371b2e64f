#include "engine/scene/style.h"

#include <cctype>
#include <cstdlib>
#include <pugixml.hpp>

#include "engine/base/log.h"
#include "engine/store/package.h"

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
    for (const char digit : digits) twice.append(2, digit);
    digits = twice;
  }
  if (digits.size() == 6) digits += "ff";
  if (digits.size() != 8) return false;
  for (const char digit : digits) {
    if (!std::isxdigit(static_cast<unsigned char>(digit))) return false;
  }
  const unsigned long value = std::strtoul(digits.c_str(), nullptr, 16);
  const auto part = [value](int shift) { return static_cast<int>(value >> shift & 255); };
  color = Color::Bytes(part(24), part(16), part(8), part(0));
  return true;
}

Styles::Styles(const Package& package) {
  const auto text = package.Read("style.xml");
  if (!text) return;
  pugi::xml_document document;
  const auto result = document.load_string(text->c_str());
  if (!result) LogError("style.xml: " + std::string(result.description()));
  for (const auto& xml : document.document_element().children()) {
    const std::string control = xml.name(), name = xml.attribute("name").value();
    if (control == "color") {
      if (!ReadColor(xml.attribute("value").value(), colors[name])) LogError("style.xml: colour " + name);
    } else if (control == "text") {
      TextStyle style;
      style.face = std::string_view(xml.attribute("face").value()) == "serif" ? TextStyle::Face::Serif
                                                                              : TextStyle::Face::Sans;
      style.size = xml.attribute("size").as_float(style.size);
      style.weight = xml.attribute("weight").as_int(style.weight);
      style.lineHeight = xml.attribute("line").as_float();
      style.color = ColorNamed(xml.attribute("color").as_string("sumi"));
      texts[name] = style;
    } else if (xml.type() == pugi::node_element) {
      Attributes& look = looks[control + " " + name];
      for (const auto& attribute : xml.attributes()) look[attribute.name()] = attribute.value();
    }
  }
}

bool Styles::ReadColor(std::string_view text, Color& color) const {
  const size_t slash = text.find('/');
  const auto named = colors.find(text.substr(0, slash));
  if (named == colors.end()) return ReadHtmlColor(text, color);
  color = named->second;
  if (slash != std::string_view::npos) color.a = std::strtof(std::string(text.substr(slash + 1)).c_str(), nullptr);
  return true;
}

Color Styles::ColorNamed(std::string_view name) const {
  Color color = White;
  if (!ReadColor(name, color)) LogError("There is no colour \"" + std::string(name) + "\"");
  return color;
}

const TextStyle& Styles::Text(std::string_view name) const {
  static const TextStyle plain;
  const auto found = texts.find(name);
  if (found != texts.end()) return found->second;
  LogError("There is no text style \"" + std::string(name) + "\"");
  return plain;
}

bool Styles::HasLook(std::string_view control, std::string_view name) const {
  return looks.contains(std::string(control) + " " + std::string(name));
}

const Styles::Attributes& Styles::Look(std::string_view control, std::string_view name) const {
  static const Attributes none;
  const auto found = looks.find(std::string(control) + " " + std::string(name));
  if (found != looks.end()) return found->second;
  LogError("There is no " + std::string(control) + " style \"" + std::string(name) + "\"");
  return none;
}

}  // namespace engine
