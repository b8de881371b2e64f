#pragma once

#include <functional>
#include <map>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <typeinfo>

#include "core/engine.h"

/// The library with which the game's publisher keeps accounts: ids, balances, migration codes, a keyword filter.
namespace Zeph::GameLibrary {

struct Xuid {
  std::string mXuid;
  std::string mXAppId;
};

struct Balance {
  int charge = 0;
  int free = 0;
};

/// An account that a migration code leads to.
struct MigrationCodeVerifyResult {
  std::string migrationToken{};
  std::string sourceDeviceId{};
  std::string sourceXUID{};
  Balance balance;
};

void to_json(nlohmann::json& value, const MigrationCodeVerifyResult& account);
void from_json(const nlohmann::json& value, MigrationCodeVerifyResult& account);

/// What the keyword filter says.
enum class Result { BLACK = 0, GRAY = 1, OK = 2, ERROR = 3 };

/// Builds that have the library derive from this class to call it. This class itself stands in where there is none:
/// it answers direct questions and never calls back. Callbacks come on the main thread.
class Library {
 public:
  using Failure = std::function<void(int code, const std::string& message)>;
  template <class T>
  using Success = std::function<void(const T&)>;

  virtual ~Library() = default;

  /// The one that the game uses.
  static Library& Instance() { return *Slot(); }
  static void Use(std::unique_ptr<Library> library) { Slot() = std::move(library); }
  /// Whether a real library is there, which calls back.
  static bool IsHere() {
    const Library& used = Instance();
    return typeid(used) != typeid(Library);
  }

  // ---- accounts

  virtual void queryXUserIdWithRetry(Success<Xuid>, Failure, int /*retryCount*/) {}
  virtual void updateUserToken(Action, Failure) {}
  virtual void requestMigrationCode(int /*kind*/, Success<std::string>, Failure) {}
  virtual void registerMigrationPassword(const std::string& /*password*/, Action, Failure) {}
  virtual void verifyMigrationCode(const std::string& /*code*/, const std::string& /*password*/,
                                   Success<MigrationCodeVerifyResult>, Failure) {}
  virtual void requestMigration(const MigrationCodeVerifyResult&, Action, Failure) {}
  virtual bool isDeviceChanged() { return false; }
  virtual void resetAuthorization() {}
  /// The signature of a request's body; empty for none.
  virtual std::string Signature(const std::string& /*body*/) { return {}; }

  // ---- keyword filter

  virtual bool InitializeService(const std::string& /*appId*/, const std::string& /*appSecret*/,
                                 const std::map<std::string, std::string>& /*config*/) {
    return true;
  }
  virtual void Authorize(const std::string& /*payload*/, Action, Failure) {}
  virtual void QueryXUID(Success<Xuid>, Failure, int /*retryCount*/) {}
  virtual void UpdateKeywordList(Action, Failure) {}
  virtual void ResetAuthorization() {}
  virtual void Filter(const std::string& /*text*/, std::function<void(Result)>) {}
  virtual bool isRestricted(const std::string& /*name*/) { return false; }

 private:
  static std::unique_ptr<Library>& Slot() {
    static std::unique_ptr<Library> library = std::make_unique<Library>();
    return library;
  }
};

/// The library, for one operation. The log gets the operation's name, but never its arguments.
Library& Service(std::string_view operation);

}  // namespace Zeph::GameLibrary
