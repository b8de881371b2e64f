/*
 * Turns the answers of API, server data and game library requests into callbacks, notices or a
 * retry. An API text is first deciphered and compared with its signature in ResponseData;
 * SuccessResponse then parses it through ResponseCommon, which also refreshes the shared
 * Requests::LastWord, and the status found there decides what follows. Returning true ends the
 * request, while false keeps it for a retry.
 */
#include "net/access_api.h"

#include "core/config/game_config.h"
#include "core/message_config.h"
#include "core/screen.h"
#include "core/settings/util_player_prefs.h"
#include "engine/store/json.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "net/common.h"
#include "net/requests.h"
#include "net/server_config.h"

namespace Zeph {
namespace {

/// What the answer holds for the caller.
Answer ActionOf(const nlohmann::json& answer) {
  // An answer without an "action" is no failure: the caller gets an empty Answer.
  const auto action = answer.find("action");
  return action == answer.end() ? Answer() : Answer(*action);
}

}  // namespace

AccessApi::AccessApi(ConnectContainer request) : AccessContainer(std::move(request)) {
  // These settings replace whatever the caller had put into the request.
  container.category = ConnectContainer::Category::API;
  container.protocol = ConnectContainer::Protocol::POST;
  container.isBinary = false;
  container.isCache = false;  // no answer ships with the game
}

bool AccessApi::SuccessResponse(const Answer& answer) {
  using Code = ServerConfig::HttpErrorCode;
  const nlohmann::json read = ResponseCommon(AnswerAs<std::string>(answer));
  // This must come before the status is read, since LastWord may still describe an earlier answer.
  if (read.is_null()) return FailureResponse();
  const CommonStatus& status = Requests::LastWord().status;
  switch (static_cast<Code>(status.code)) {
    case Code::STATUS_OK:
      Deliver(ActionOf(read));
      return true;
    case Code::NONE:
      PageFrame::Instance()->HideLoadingForNow([] { Tell({Notice::Way::RETRY}); });
      return false;
    case Code::STATUS_MAINTENANCE:
      Requests::GoMaintenance();
      return false;
    case Code::STATUS_FORCE_UPDATE:
      Tell({Notice::Way::UPDATE});
      return false;
    case Code::STATUS_NO_AUTH:
      Tell({Notice::Way::TITLE, MessageConfig::NETWORK_ERROR_TITLE, status.msg});
      return false;
    default:
      // A code without a case of its own goes to the caller's error callback first; the player
      // gets a notice only if that doesn't deal with it.
      return ErrorResponseCallBack(answer);
  }
}

/// A check that takes over has told the player; the caller's answer is out of date then.
void AccessApi::Deliver(const Answer& action) const {
  // This callback runs before the check, so it gets the action even when a service notice then
  // holds back the normal one. SuccessResponse counts the request as ended either way.
  if (container.fastSuccessCallBack) container.fastSuccessCallBack(action, container.args);
  if (!Requests::IsServiceInTheWay(container.isUpdateCheck)) Succeed(action);
}

std::string AccessApi::DeCryptData(const std::string& data) const {
  if (!container.isCrypt) return data;
  return UtilFile::JsonShaping(UtilSecurity::DecryptionString(data, UtilSecurity::RIJINDAEL_MANAGED_API()));
}

bool AccessApi::ResponseData(std::string& text, const std::string& signature) const {
  std::string plain = DeCryptData(text);
  // The hash is taken of the deciphered text, not of what was sent. On a mismatch the caller's
  // text stays as it was; an empty signature means there is nothing to compare.
  if (!signature.empty() && signature != UtilSecurity::GetComputeHash(plain)) return true;
  text = std::move(plain);
  return false;
}

bool AccessServerData::SuccessResponse(const Answer& answer) {
  if (container.isCacheOnly) {
    // No server was asked, so there is nothing to parse and the stored versions stay as they are.
    Succeed({});
    return true;
  }
  const nlohmann::json read = ResponseCommon(AnswerAs<std::string>(answer));
  if (read.is_null()) return FailureResponse();
  // The callback runs before the new versions are stored, so it still finds the previous numbers
  // in the preferences.
  Succeed(ActionOf(read));
  const CommonSystem& system = Requests::LastWord().system;
  UtilPlayerPrefs::SetInt(GameConfig::PlayerPrefs::MST_VERSION, system.master_version);
  UtilPlayerPrefs::SetInt(GameConfig::PlayerPrefs::RESOURCES_VERSION, system.resource_version);
  return true;
}

AccessGameLib::AccessGameLib(ConnectContainer request) : AccessContainer(std::move(request)) {
  container.category = ConnectContainer::Category::GAME_LIB;
  container.protocol = ConnectContainer::Protocol::GAME_LIB;
  container.isBinary = false;
  container.isCache = false;
}

bool AccessGameLib::SuccessResponse(const Answer& answer) {
  Succeed(answer);
  return true;
}

}  // namespace Zeph
