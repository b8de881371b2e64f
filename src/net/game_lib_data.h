#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/engine.h"
#include "core/enum_ex.h"
#include "net/access.h"
#include "net/game_library.h"

namespace Zeph {

class ConnectContainer;
struct ApplicationData;

/// What the game knows from its publisher's library, and the questions it can ask there. This edition has no such
/// library: operations end without an answer, and everything stays as it was made.
class GameLibData {
 public:
  using Connect = GameLibConnect;
  using TextAction = std::function<void(const std::string&)>;
  using VerifyResult = GameLibrary::MigrationCodeVerifyResult;

  GameLibData();
  ~GameLibData();

  std::string appId;
  /// The player's id.
  std::string xuid;
  std::string birthday;
  // Premium stones: bought, and given.
  int charge = 0;
  int free = 0;

  void Initialize();
  /// Forgets who the player is; the balances stay.
  void ResetAuthorization();

  void QueryXUserIdWithRetry(Action successCallBack);
  /// Readies the keyword filter, step by step.
  void KeywordFilter(Action successCallBack);
  void KeywordFilterQueryXUID(Action successCallBack);
  void UpdateKeywordList(Action successCallBack);

  /// Despite its name: whether the player may post. One who may not is told so.
  bool IsRestricted();
  void IsNGWordFilter(const std::string& text, std::function<void(GameLibrary::Result)> CB);

  // ---- taking an account to another device

  void requestMigrationCode(TextAction successCallBack);
  void registerMigrationPassword(const std::string& password, Action successCallBack);
  void verifyMigrationCode(const std::string& strCode, const std::string& password,
                           std::function<void(const VerifyResult&)> successCallBack, Action errorCallback);
  void RequestMigration(const VerifyResult& verify, Action successCallBack);
  void DeviceChanged(Action successCallBack);

  /// The address of the help desk's form.
  void Contact(TextAction callback);

 private:
  static ConnectContainer CreateConnectContainer(Connect api, Access::LoaderType type);

  std::unique_ptr<ApplicationData> appData;
};

}  // namespace Zeph
