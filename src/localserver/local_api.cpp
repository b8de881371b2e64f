#include "localserver/local_api.h"

#include "core/screen.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/json.h"
#include "localserver/controllers.h"
#include "localserver/local_database.h"

namespace Zeph {
namespace {

using nlohmann::json;

struct Path {
  json (*answer)(const json& args);
  /// The answer holds the player's tables as they are afterwards.
  bool hasTables = false;
};

const std::map<std::string, Path> paths{
    {"home/top", {nullptr}},
    {"quest/mainmember/change", {QuestMainMemberChange, true}},
    {"quest/novel/end", {QuestNovelEnd, true}},
    {"quest/novel/history", {QuestNovelHistory}},
    {"quest/novel/resource", {QuestNovelResource}},
    {"quest/novel/start", {QuestNovelStart}},
    {"tool/novel/list", {ToolNovelList}},
    {"tutorial/load", {TutorialLoad}},
    {"tutorial/save", {TutorialSave, true}},
    {"user/data/list", {UserDataList, true}},
    {"user/init", {UserInit, true}},
    {"user/profile", {UserProfile, true}},
    {"user/still/member/list", {UserStillMemberList}},
    {"user/still/story/list", {UserStillStoryList}},
};

Answer Respond(const Path& path, const json& args) {
  if (!path.answer) return {};
  json answer;
  LocalDatabase::Open()->Store([&] { answer = path.answer(args); });
  if (path.hasTables) answer.update(User().ToJson());
  return answer;
}

}  // namespace

bool LocalAPI::IsHandled(const std::string& path) { return paths.contains(path); }

bool LocalAPI::CallLocalApi() const {
  const auto path = paths.find(request.Url());
  if (path == paths.end()) return false;
  Answer answer;
  try {
    answer = Respond(path->second, request.argParams.Object());
  } catch (const SqliteException& error) {
    Fail("セーブデータを読み書きできませんでした\n" + error.reason);
    return true;
  } catch (const std::exception& error) {
    Fail(error.what());
    return true;
  }
  if (request.successCallBack) request.successCallBack(answer);
  return true;
}

void LocalAPI::Fail(const std::string& reason) const {
  LogError(request.Url() + ": " + reason);
  PageFrame::Instance()->EndLoading({});
  const Screen& screen = *Screen::Instance();
  const int before = screen.ToldSoFar();
  bool isTold = false;
  Attempt("The error callback of " + request.Url(), [&] {
    if (request.errorCallBack2) {
      isTold = request.errorCallBack2(reason, request.args);
    } else if (request.errorCallBack) {
      request.errorCallBack(reason);
    }
  });
  isTold |= screen.ToldSoFar() > before;  // in the page's own words
  if (!isTold) Tell({Notice::Way::TITLE, "Error", reason});
}

void LocalAPI::UserReset() {
  const bool isReset = Attempt("[Error][UserReset] LocalDB reset is errored.",
                               [] { LocalDatabase::Open()->BeginAnew(App::Get().package, "new"); });
  if (isReset) LogInfo("[UserReset]LocalDB reset is completed.");
}

}  // namespace Zeph
