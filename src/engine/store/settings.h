#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

/// Small facts that survive a restart, by key. A value is read as the kind it was stored as; any other kind, like a
/// missing key, gives the default.
class Settings {
 public:
  /// An empty path keeps them in memory.
  explicit Settings(std::filesystem::path storedIn);

  bool Has(std::string_view key) const { return values.contains(key); }
  int GetInt(std::string_view key, int missing = 0) const;
  float GetFloat(std::string_view key, float missing = 0) const;
  int64_t GetLong(std::string_view key, int64_t missing = 0) const;
  std::string GetString(std::string_view key, std::string_view missing = {}) const;

  void SetInt(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);
  void SetLong(std::string_view key, int64_t value);
  void SetString(std::string_view key, std::string_view value);
  void Delete(std::string_view key);
  void DeleteAll();

  /// Replaces the stored file when something has changed, and answers whether all is on the disk. A failure is
  /// logged, and the next save tries again. A file that couldn't be read is put aside first.
  bool Save();
  /// Whether stored settings were lost, because they couldn't be read, perhaps in an earlier run. True once: then
  /// the player knows.
  bool TakeLoss();
  /// Seconds of real play between a change and its save, when nobody asks for one.
  void SaveSoon(double frameSeconds);

 private:
  using Value = std::variant<int, float, int64_t, std::string>;
  template <class T>
  T Read(std::string_view key, T missing) const;
  void Write(std::string_view key, Value value);
  /// What is in memory already counts more.
  void Load();
  void ReadAll();

  std::filesystem::path file;
  std::map<std::string, Value, std::less<>> values;
  bool isChanged = false;
  bool isUnread = false;  // the file, or a part of it
  double changedFor = 0;
};

}  // namespace engine
