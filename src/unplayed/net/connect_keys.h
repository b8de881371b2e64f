#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Zeph {

/// Pairs of texts in the order in which they were added.
class ConnectKeys {
 public:
  struct KeyValueDat {
    std::string Key;
    std::string Value;
  };

  const std::vector<KeyValueDat>& Get() const { return keyValue; }
  void Add(std::string key, std::string value) { keyValue.push_back({std::move(key), std::move(value)}); }
  bool ContainsKey(std::string_view key) const {
    return std::any_of(keyValue.begin(), keyValue.end(), [&](const KeyValueDat& pair) { return pair.Key == key; });
  }

 private:
  std::vector<KeyValueDat> keyValue;
};

}  // namespace Zeph
