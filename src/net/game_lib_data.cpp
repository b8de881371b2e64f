/*
 * Turns questions to the publisher's library into requests and carries the answers back. Longer
 * operations build a ConnectContainer, and Send attaches the success handler before passing it on;
 * direct questions go straight to Service. Work in several steps is a chain in which each handler
 * starts the next request, so a step without success ends it and the caller's callback doesn't
 * run. Handlers that capture this need the object to outlive their requests.
 */
#include "net/game_lib_data.h"

#include "core/application_data.h"
#include "core/message_config.h"
#include "core/screen.h"
#include "core/util_string.h"
#include "engine/store/json.h"
#include "net/requests.h"
#include "net/server_config.h"
#include "net/version_check.h"

namespace Zeph {

using GameLibrary::Service;
using nlohmann::json;
using LoaderType = Access::LoaderType;

namespace {

// Replaces any successCallBack already set; parameters and errorCallBack2 stay as the caller
// filled them.
void Send(ConnectContainer request, AnswerAction success) {
  request.successCallBack = std::move(success);
  Requests::AskGameLibrary(std::move(request));
}

}  // namespace

// Both are defined here because the header only declares ApplicationData, and unique_ptr needs the
// complete type to delete it.
GameLibData::GameLibData() = default;
GameLibData::~GameLibData() = default;

void GameLibData::Initialize() {
  appData = std::make_unique<ApplicationData>();
  Service("InitializeService")
      .InitializeService(appData->keyWord.appId, appData->keyWord.appSecret,
                         {{"ksrle", appData->scrambleKey}, {"storeType", "google"}});
}

void GameLibData::ResetAuthorization() {
  appId.clear();
  xuid.clear();
  birthday.clear();
  // Two different operations whose names differ only in the case of one letter: the first belongs
  // to the keyword filter, the second to the accounts.
  Service("ResetAuthorization").ResetAuthorization();
  Service("resetAuthorization").resetAuthorization();
}

ConnectContainer GameLibData::CreateConnectContainer(Connect api, LoaderType type) {
  return ConnectContainer(EnumEx::ToStringFromEnum(api), type);
}

void GameLibData::QueryXUserIdWithRetry(Action successCallBack) {
  Send(CreateConnectContainer(Connect::QUERY_XUSERID_WITHRETRY, LoaderType::CLEAR),
       [this, successCallBack](const Answer& answer) {
         // An answer of another type reads as an empty Xuid: both ids become empty and the
         // callback still runs.
         const auto& player = AnswerAs<GameLibrary::Xuid>(answer);
         appId = player.mXAppId;
         xuid = player.mXuid;
         Run(successCallBack);
       });
}

// ---------------------------------------------------------------- keyword filter

void GameLibData::KeywordFilter(Action successCallBack) {
  // The first of three steps. The id goes along as a parameter, so xuid must be set before this is
  // called.
  ConnectContainer request = CreateConnectContainer(Connect::KEYWORD_FILTER, LoaderType::CLEAR);
  request.argParams["xuid"] = xuid;
  Send(std::move(request), [this, successCallBack](const Answer&) { KeywordFilterQueryXUID(successCallBack); });
}

void GameLibData::KeywordFilterQueryXUID(Action successCallBack) {
  Send(CreateConnectContainer(Connect::KEYWORD_FILTER_QUERYXUID, LoaderType::CLEAR),
       [this, successCallBack](const Answer&) { UpdateKeywordList(successCallBack); });
}

void GameLibData::UpdateKeywordList(Action successCallBack) {
  Send(CreateConnectContainer(Connect::UPDATE_KEYWORD_LIST, LoaderType::CLEAR),
       [successCallBack](const Answer&) { Run(successCallBack); });
}

// Turns the library's answer round: a ban on "chat" gives false here. The base Library reports no
// ban, so with it everyone may post.
bool GameLibData::IsRestricted() {
  if (!Service("isRestricted").isRestricted("chat")) return true;
  Tell({Notice::Way::OK, "投稿エラー", "投稿禁止は禁止されております。"});
  return false;
}

void GameLibData::IsNGWordFilter(const std::string& text, std::function<void(GameLibrary::Result)> CB) {
  using GameLibrary::Result;
  // GRAY reaches the callback as OK, while BLACK and ERROR pass unchanged. The base Library never
  // calls back, so CB doesn't run with it.
  Service("Filter").Filter(text, [CB](Result said) { CB(said == Result::GRAY ? Result::OK : said); });
}

// ---------------------------------------------------------------- accounts

void GameLibData::requestMigrationCode(TextAction successCallBack) {
  Send(CreateConnectContainer(Connect::REQUEST_MIGRATION_CODE, LoaderType::CLEAR),
       [successCallBack](const Answer& answer) { successCallBack(AnswerAs<json>(answer).value("code", "")); });
}

void GameLibData::registerMigrationPassword(const std::string& password, Action successCallBack) {
  ConnectContainer request = CreateConnectContainer(Connect::REGISTER_MIGRATION_PASSWORD, LoaderType::NORMAL);
  request.argParams["password"] = password;
  Send(std::move(request),
       [successCallBack](const Answer&) { PageFrame::Instance()->EndLoading(successCallBack); });
}

void GameLibData::verifyMigrationCode(const std::string& strCode, const std::string& password,
                                      std::function<void(const VerifyResult&)> successCallBack,
                                      Action errorCallback) {
  ConnectContainer request = CreateConnectContainer(Connect::VERIFY_MIGRATION_CODE, LoaderType::NORMAL);
  request.argParams["strCode"] = strCode;
  request.argParams["password"] = password;
  request.errorCallBack2 = [errorCallback](const Answer&, const std::any&) {
    Run(errorCallback);
    return false;  // the player is told all the same
  };
  Send(std::move(request), [successCallBack](const Answer& answer) {
    // Throws when "verify" or one of its fields is missing, so the callback never gets a
    // half-filled account.
    successCallBack(AnswerAs<json>(answer).at("verify").get<VerifyResult>());
  });
}

// Id and balances come from the verified account, which the handler keeps as a copy, and not from
// the answer. The new xuid has to be stored before KeywordFilter, which sends it.
void GameLibData::RequestMigration(const VerifyResult& verify, Action successCallBack) {
  ConnectContainer request = CreateConnectContainer(Connect::REQUEST_MIGRATION, LoaderType::NORMAL);
  request.argParams["verify"] = verify;
  Send(std::move(request), [this, verify, successCallBack](const Answer&) {
    xuid = verify.sourceXUID;
    charge = verify.balance.charge;
    free = verify.balance.free;
    Service("ResetAuthorization").ResetAuthorization();
    KeywordFilter(successCallBack);
  });
}

// Without a change of device the callback runs at once. Otherwise it waits for a yes and a
// successful token update; after a no it doesn't run at all.
void GameLibData::DeviceChanged(Action successCallBack) {
  if (!Service("isDeviceChanged").isDeviceChanged()) return Run(successCallBack);
  const Action update = [successCallBack] {
    Send(CreateConnectContainer(Connect::UPDATE_USER_TOKEN, LoaderType::CLEAR), [successCallBack](const Answer&) {
      Service("ResetAuthorization").ResetAuthorization();
      Run(successCallBack);
    });
    // Stands outside the success handler, so the question closes even if the update fails.
    Screen::Instance()->CloseNotice();
  };
  const Action refuse = [] {
    Service("resetAuthorization").resetAuthorization();
    Requests::GoTitle();
  };
  Tell({.way = Notice::Way::ANSWERS,
        .title = "デバイス変更",
        .text = "バックアップした端末と異なる端末に復元されました\nデータの移行をおこないますか",
        .answers = {{"はい", update}, {"いいえ", refuse}}});
}

// Asks for the id afresh, so the address carries the one just received.
void GameLibData::Contact(TextAction callback) {
  QueryXUserIdWithRetry([this, callback] {
    callback(
        UtilString::Format(ServerConfig::CONTACT, ApplicationData::APP_ID, xuid, VersionCheck::ApplicationVersion));
  });
}

}  // namespace Zeph
