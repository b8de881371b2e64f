/*
 * Runs one queued request against the game library and turns the library's callbacks into
 * something a routine can wait for. GameLib has Begin look up the operation by name and start it;
 * the callbacks write into a shared NetWorkGameLib, which GameLib polls once a frame. The outcome
 * then goes to the worker's SuccessResponse or to ErrorResponse, which picks a dialog or asks the
 * caller. Both say whether the request has ended, and only then does it leave the queue.
 */
#include "unplayed/net/game_lib_runner.h"

#include <map>
#include <string_view>

#include "core/config/game_config.h"
#include "core/config/table.h"
#include "core/message_config.h"
#include "core/screen.h"
#include "core/settings/player_setting.h"
#include "core/settings/util_player_prefs.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/access_container.h"
#include "net/game_lib_data.h"
#include "net/net_work_controller.h"
#include "scenario/state/novel_save.h"

namespace Zeph {
namespace {

using GameLibrary::Library;
using nlohmann::json;

// ---------------------------------------------------------------- operations

/// What the library's callbacks write. They may come when nobody waits any more.
struct NetWorkGameLib {
  bool isDone = false;
  bool isError = false;
  // Stays 0 when the wait runs out without a callback.
  int code = 0;
  std::string msg;
  Answer result;
};

/// How an operation is asked for, and how its end is noted.
struct Call {
  // The references serve only while the operation is being started. The callbacks outlast that, so
  // they capture `run` and never the Call.
  Library& library;
  const json& params;
  std::shared_ptr<NetWorkGameLib> run;

  // A missing parameter gives an empty text; one that isn't a text throws.
  std::string Text(const char* name) const { return params.value(name, ""); }

  Library::Failure Failed() const {
    return [run = run](int code, const std::string& message) {
      run->code = code;
      run->msg = message;
      run->isError = run->isDone = true;
    };
  }
  // For operations that hand over nothing themselves: the result is fixed when the operation is
  // started.
  Action Done(Answer result = {}) const {
    return [run = run, result] {
      run->result = result;
      run->isDone = true;
    };
  }
  /// The result is what `make` makes of the library's.
  template <class T>
  Library::Success<T> Done(std::function<Answer(const T&)> make) const {
    return [run = run, make](const T& result) {
      // The result is stored before isDone is set, since the waiting routine reads it as soon as
      // it sees the flag.
      run->result = make(result);
      run->isDone = true;
    };
  }
};

using Connect = GameLibData::Connect;
using Xuid = GameLibrary::Xuid;
using Verified = GameLibrary::MigrationCodeVerifyResult;

const std::map<Connect, void (*)(const Call&)> operations{
    {Connect::QUERY_XUSERID_WITHRETRY,
     [](const Call& c) {
       c.library.queryXUserIdWithRetry(c.Done<Xuid>([](const Xuid& id) { return id; }), c.Failed(), 3);
     }},
    {Connect::KEYWORD_FILTER, [](const Call& c) { c.library.Authorize(c.Text("xuid"), c.Done(), c.Failed()); }},
    {Connect::KEYWORD_FILTER_QUERYXUID,
     [](const Call& c) {
       const auto asMap = [](const Xuid& id) { return json{{"xuid", id.mXuid}, {"xappid", id.mXAppId}}; };
       c.library.QueryXUID(c.Done<Xuid>(asMap), c.Failed(), 0);
     }},
    {Connect::UPDATE_KEYWORD_LIST, [](const Call& c) { c.library.UpdateKeywordList(c.Done(), c.Failed()); }},
    {Connect::UPDATE_USER_TOKEN, [](const Call& c) { c.library.updateUserToken(c.Done(), c.Failed()); }},
    {Connect::REQUEST_MIGRATION_CODE,
     [](const Call& c) {
       const auto asMap = [](const std::string& code) { return json{{"code", code}}; };
       c.library.requestMigrationCode(0, c.Done<std::string>(asMap), c.Failed());
     }},
    {Connect::REGISTER_MIGRATION_PASSWORD,
     [](const Call& c) { c.library.registerMigrationPassword(c.Text("password"), c.Done(), c.Failed()); }},
    {Connect::VERIFY_MIGRATION_CODE,
     [](const Call& c) {
       const auto asMap = [](const Verified& account) { return json{{"verify", account}}; };
       c.library.verifyMigrationCode(c.Text("strCode"), c.Text("password"), c.Done<Verified>(asMap), c.Failed());
     }},
    {Connect::REQUEST_MIGRATION,
     [](const Call& c) {
       // The caller has to pass back what VERIFY_MIGRATION_CODE answered, under the same key.
       // Without it `at` throws before the library is called.
       const auto account = c.params.at("verify").get<Verified>();
       // Success of the migration brings no data, so its answer is put together beforehand from
       // the verified account.
       const json taken{
           {"xuid", account.sourceXUID}, {"charge", account.balance.charge}, {"free", account.balance.free}};
       c.library.requestMigration(account, c.Done(taken), c.Failed());
     }},
};

// ---------------------------------------------------------------- errors

enum class Way { Back, Leave, NewPlayer, OtherPlayer };
struct Message {
  // Matters for Way::Back alone; the other ways show the title in any case.
  bool isTitled;
  const char* text;
  /// What the one button does.
  Way way;
};

// Codes that have a dialog of their own. ErrorResponse looks here first, so for these the caller
// isn't asked before the dialog.
constexpr auto messages = MakeTable<int, Message>({
    {1, {false, "入力した引数が正しくありません", Way::Back}},
    {14, {true, "このアカウントはご利用できません", Way::Leave}},
    {17, {true, "このアプリケーションは\nご利用できません", Way::Leave}},
    {20,
     {true, "引き継ぎ済みのため、このゲームデータはプレイ出来ません。新しくゲームをプレイしますか？",
      Way::NewPlayer}},
    {3000, {true, "ユーザーデータに不整合があります。新しくユーザーを作成します", Way::OtherPlayer}},
    {7002, {false, "引き継ぎコードが登録されていません", Way::Back}},
    {7003, {false, "引き継ぎパスワードが登録されていません", Way::Back}},
    {7004, {true, "引き継ぎコードとパスワードの検証に失敗しました", Way::Back}},
    {7005, {true, "引き継ぎコードとパスワードの検証失敗が規定回数に達しました", Way::Back}},
    {7012, {false, "アカウントまたはパスワードが一致しません。", Way::Back}},
    {7013, {false, "アカウントとパスワードの検証失敗が規定回数に達しました", Way::Back}},
    {8004, {false, "引き継ぎがロックされています", Way::Back}},
    {8012, {true, "正常にデータの移行が行なえませんでした。コードでの引き継きをご利用ください", Way::OtherPlayer}},
    {8022, {false, "アカウントのフォーマットが不正です", Way::Back}},
});

void TellYes(const std::string& title, const std::string& text, Action yes) {
  Zeph::Tell({.way = Notice::Way::ANSWERS, .title = title, .text = text, .answers = {{"はい", std::move(yes)}}});
}

void Tell(const Message& message, const std::string& title) {
  GameManager& game = *GameManager::Instance();
  switch (message.way) {
    case Way::Back:
      return Zeph::Tell({Notice::Way::OK, message.isTitled ? title : "", message.text,
                         [] { NetWorkController::Instance()->Cancel(); }});
    case Way::Leave:
      return Zeph::Tell({Notice::Way::LEAVE, title, message.text});
    case Way::NewPlayer:
      return TellYes(title, message.text, [&game] {
        // The data goes first, so that the splash starts without it.
        DeleteAllUserData();
        game.GoSplash();
      });
    case Way::OtherPlayer:
      return TellYes(title, message.text, [&game] {
        // Gives up the authorization only; settings and novel saves stay, unlike with NewPlayer.
        game.gameLibData->ResetAuthorization();
        game.GoTitle();
      });
  }
}

/// Whether the caller has dealt with it.
bool AskCaller(const ConnectContainer& asked, const NetWorkGameLib& run) {
  // False without a callback, so that the error falls through to the general dialog.
  return asked.errorCallBack2 && asked.errorCallBack2(json{{"code", run.code}, {"msg", run.msg}}, asked.args);
}

/// Whether the request has ended with it.
bool ErrorResponse(std::shared_ptr<NetWorkGameLib> run, std::shared_ptr<AccessContainer> worker) {
  const std::string code = "(G" + std::to_string(run->code) + ")";
  // Three paths: 7012 has an entry, so its dialog is shown and the request stays open. 1000 has
  // none and counts as a network error, so a retry is offered without asking the caller. Any other
  // code, such as the 0 of a timeout, goes to the caller first and to the retry dialog only if he
  // declines.
  if (const Message* message = messages.Find(run->code)) {
    // The caller learns of it when the player has closed the dialog.
    NetWorkController::Instance()->cancelCallback = [run, worker] { AskCaller(worker->container, *run); };
    Tell(*message, "エラーコード" + code);
    return false;
  }
  const bool isNetwork = run->code == 1000 || run->code == 1001;
  if (!isNetwork && AskCaller(worker->container, *run)) return true;
  Zeph::Tell({Notice::Way::RETRY, MessageConfig::NETWORK_ERROR_TITLE + code,
              "サーバとの通信に失敗しました\n電波状態の良いところで再度お試しください"});
  return false;
}

/// Whether the library knows it.
bool Begin(const std::string& name, const Params& params, const std::shared_ptr<NetWorkGameLib>& run) {
  for (const auto& [operation, start] : operations) {
    // Requests carry the operation's name as text, so it is compared with the name of each enum
    // value.
    if (name != EnumEx::ToStringFromEnum(operation)) continue;
    start({GameLibrary::Service(name), params.Object(), run});
    return true;
  }
  LogError("指定されたコマンドがありません:" + name);
  return false;
}

}  // namespace

// The worker is taken by value: the routine shares its ownership across the frames, which keeps
// `asked` valid.
Routine GameLib(std::shared_ptr<AccessContainer> worker) {
  NetWorkController& queue = *NetWorkController::Instance();
  GameManager& game = *GameManager::Instance();
  const ConnectContainer& asked = worker->container;
  const bool showsLoading = asked.loaderType == Access::LoaderType::NORMAL;
  const auto run = std::make_shared<NetWorkGameLib>();
  if (showsLoading) game.StartLoading();
  bool isEnded = true;  // also when somebody fails
  // If starting throws, the assignment doesn't happen and the request counts as ended. An unknown
  // name ends it as well, with neither response called.
  Attempt(asked.Url(), [&] { isEnded = !Begin(asked.Url(), asked.argParams, run); });
  // A library that says nothing is one that can't be reached.
  for (double waited = 0; !isEnded && !run->isDone && waited < GameConfig::TIME_OUT; waited += DeltaTime()) {
    co_await NextFrame();
    // The queue has moved on, so this routine leaves without a response and without ending
    // anything. A late callback still has `run` to write to.
    if (queue.Current() != worker) co_return showsLoading ? game.EndLoading() : void();
  }
  if (!isEnded && !run->isDone) run->isError = true;
  if (!isEnded) {
    // Set again for the same reason as above: a response that throws must not leave the request in
    // the queue.
    isEnded = true;
    Attempt("The answer to " + asked.Url(),
            [&] { isEnded = run->isError ? ErrorResponse(run, worker) : worker->SuccessResponse(run->result); });
  }
  // While an error dialog is open the request remains in the queue, for the player's button to
  // cancel or repeat.
  if (isEnded) queue.End(*worker);
  if (showsLoading) game.EndLoading();
  game.MemoryCacheAll();
}

void DeleteAllUserData() {
  GameManager::Instance()->gameLibData->ResetAuthorization();
  UtilPlayerPrefs::DeleteAll();
  // Has to follow DeleteAll, which would wipe this entry too.
  UtilPlayerPrefs::SetInt(GameConfig::PlayerPrefs::IS_TITLE, 0);
  PlayerSetting::Forget();
  NovelSave::Instance().DeleteData(false, "");
}

}  // namespace Zeph
