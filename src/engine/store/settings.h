#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/store/writer.h"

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

  /// Hands what has changed to a worker, which replaces the stored file: no frame waits for the disk. After a
  /// failure, which is logged, the next save tries again. A file that couldn't be read is put aside first.
  void Save();
  /// Saves, and waits until the disk has all. False when it can't: it may be full.
  bool Finish();
  /// Whether the disk has all that was set and deleted until now.
  bool IsSaved() const;
  /// Whether it has refused the newest. That is tried again within a second.
  bool HasFailed() const { return isUnread || writer->Now() == Writer::State::Failed; }

  /// What belongs to the settings and lies beside them, like a file whose digest they hold. It's written before
  /// they are; what it replaces may only go when they are on the disk, too.
  struct Companion {
    std::function<bool()> write;
    std::function<void()> tidy;
  };
  /// The worker takes it along, in place of an older one that still waits.
  void SaveWith(Companion newest);

  /// Nothing has ever been stored here, or all of it is lost: the file is gone, or can't be read.
  bool IsNew() const { return isBlank; }
  /// Whether stored settings were lost, because they couldn't be read, perhaps in an earlier run.
  bool HasLoss();
  /// The player knows.
  void ForgetLoss();
  /// Once a frame: what nobody saves is saved within a second of real play.
  void Step(double frameSeconds, bool waitsForWorker);

 private:
  using Value = std::variant<int, float, int64_t, std::string>;
  template <class T>
  T Read(std::string_view key, T missing) const;
  void Write(std::string_view key, Value value);
  /// What is in memory already counts more.
  void Load();
  void ReadAll();
  bool PutUnreadAside();
  std::string Text() const;

  std::filesystem::path file;
  std::map<std::string, Value, std::less<>> values;
  bool isBlank = false;  // when the file was to be read
  bool isChanged = false;
  bool isUnread = false;  // the file, or a part of it
  double changedFor = 0;

  std::shared_ptr<Companion> companion;  // until it's on the disk; the worker empties it
  std::unique_ptr<Writer> writer = std::make_unique<Writer>();
};

}  // namespace engine
