#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/store/json.h"

namespace Zeph {

/// A list of records as it is stored in JSON: {"list": [...]}. T has from_json and to_json.
template <class T>
struct SerializationRoot {
  std::vector<T> list;

  /// Throws what can't be read.
  static SerializationRoot FromJson(std::string_view json) {
    return {nlohmann::json::parse(json).at("list").template get<std::vector<T>>()};
  }
  /// Takes the text's list. The records stay when it has none, and when it can't be read, which throws.
  void FromJsonOverwrite(std::string_view json) {
    const auto text = nlohmann::json::parse(json);
    if (const auto found = text.find("list"); found != text.end()) found->get_to(list);
  }
  std::string ToJson() const { return nlohmann::json{{"list", list}}.dump(); }
};

}  // namespace Zeph
