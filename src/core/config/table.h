#pragma once

#include <array>
#include <cstddef>
#include <utility>

namespace Zeph {

/// A fixed map made by the compiler: for a few rows, which are searched from the first.
template <class Key, class Value, size_t Count>
struct Table {
  std::array<std::pair<Key, Value>, Count> rows;

  /// None for a key without a row.
  constexpr const Value* Find(const Key& key) const {
    for (const auto& [known, value] : rows) {
      if (known == key) return &value;
    }
    return nullptr;
  }
};

template <class Key, class Value, size_t Count>
constexpr Table<Key, Value, Count> MakeTable(const std::pair<Key, Value> (&rows)[Count]) {
  return {std::to_array(rows)};
}

}  // namespace Zeph
