#pragma once

#include <map>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/store/json.h"

namespace Zeph::Novel {

template <class K, class V>
struct KeyAndValue {
  K Key{};
  V Value{};
};

template <class K, class V>
void to_json(nlohmann::json& object, const KeyAndValue<K, V>& pair) {
  object = {{"Key", pair.Key}, {"Value", pair.Value}};
}
template <class K, class V>
void from_json(const nlohmann::json& object, KeyAndValue<K, V>& pair) {
  object.at("Key").get_to(pair.Key);
  object.at("Value").get_to(pair.Value);
}

/// Pairs as a file lists them, and a map of them for who looks one up.
template <class K, class V>
class TableBase {
 public:
  using Pair = KeyAndValue<K, V>;

  explicit TableBase(std::vector<Pair> pairs = {}) : list(std::move(pairs)) {}

  const std::vector<Pair>& GetList() const { return list; }
  void AddList(Pair pair) { list.push_back(std::move(pair)); }

  /// Made at the first call: pairs that are added later are missing in it. Throws when a key occurs twice.
  const std::map<K, V>& GetTable() {
    if (table) return *table;
    std::map<K, V> made;
    for (const auto& [key, value] : list) {
      if (!made.emplace(key, value).second) throw std::invalid_argument("A key occurs twice in a table");
    }
    return table.emplace(std::move(made));
  }

 private:
  std::vector<Pair> list;
  std::optional<std::map<K, V>> table;
};

}  // namespace Zeph::Novel
