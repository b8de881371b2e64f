#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"

namespace pugi {
class xml_attribute;
class xml_node;
}  // namespace pugi

namespace engine {

/// What a layout says of one element. A value that can't be read is told in the log, and counts as missing.
class Attributes {
 public:
  /// The attributes that have been read. Any other one in the layout is a mistake.
  using Asked = std::vector<size_t>;
  Attributes(const pugi::xml_node& element, const std::string& layout, Asked* noted)
      : xml(element), place(layout), asked(noted) {}

  pugi::xml_attribute Find(const char* name) const;
  bool Has(const char* name) const;
  std::string Text(const char* name, std::string_view missing = {}) const;
  float Number(const char* name, float missing = 0) const;
  bool Flag(const char* name, bool missing = false) const;
  /// One of these words, or none.
  std::string OneOf(const char* name, std::initializer_list<std::string_view> words) const;
  /// As many numbers as one of the counts says; none when it is missing.
  std::vector<float> Numbers(const char* name, std::initializer_list<size_t> counts) const;
  void Complain(std::string_view what) const;

 private:
  void Refuse(const pugi::xml_attribute& attribute, std::string_view wanted) const;

  const pugi::xml_node& xml;
  const std::string& place;  // file of the layout, for messages
  Asked* asked;
};

/// "middle-left", as a place in a rectangle: left and low are 0. One word alone changes one direction. Answers
/// whether it knows them all.
bool ReadAlign(std::string_view text, Vec2& align);

}  // namespace engine
