/*
 * Reads style.xml once into three maps, for colours, text styles and control looks, and answers
 * lookups from them. A lookup by a name that isn't there logs an error and gives a plain fallback,
 * so callers always get something to draw with.
 */
#include "engine/scene/style.h"

#include <cstdlib>
#include <pugixml.hpp>

#include "engine/base/log.h"
#include "engine/store/package.h"

namespace engine {

Styles::Styles(const Package& package) {
  const auto text = package.Read("style.xml");
  // Without a style sheet all maps stay empty, and nothing is logged here.
  if (!text) return;
  pugi::xml_document document;
  const auto result = document.load_string(text->c_str());
  if (!result) LogError("style.xml: " + std::string(result.description()));
  for (const auto& xml : document.document_element().children()) {
    const std::string control = xml.name(), name = xml.attribute("name").value();
    if (control == "color") {
      // Elements are read from top to bottom, and a value may name a colour that stands above it:
      // once "yami" is known, "yami/0.6" gives the same colour with alpha 0.6.
      if (!ReadColor(xml.attribute("value").value(), colors[name])) LogError("style.xml: colour " + name);
    } else if (control == "text") {
      TextStyle style;
      style.face = std::string_view(xml.attribute("face").value()) == "serif" ? TextStyle::Face::Serif
                                                                              : TextStyle::Face::Sans;
      // Attributes that are left out keep the defaults of TextStyle.
      style.size = xml.attribute("size").as_float(style.size);
      style.weight = xml.attribute("weight").as_int(style.weight);
      style.lineHeight = xml.attribute("line").as_float();
      style.color = ColorNamed(xml.attribute("color").as_string("sumi"));
      texts[name] = style;
    } else if (xml.type() == pugi::node_element) {
      // Elements of the same kind and name share one entry, in which a later attribute replaces an
      // earlier one.
      Attributes& look = looks[control + " " + name];
      for (const auto& attribute : xml.attributes()) look[attribute.name()] = attribute.value();
    }
  }
}

bool Styles::ReadColor(std::string_view text, Color& color) const {
  const size_t slash = text.find('/');
  // Without a slash the whole text is the name, since substr() up to npos takes everything.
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
  // Static, because a reference to it is handed out.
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
