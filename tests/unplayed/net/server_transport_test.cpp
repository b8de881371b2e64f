#include "unplayed/net/server_transport.h"

#include <sys/utsname.h>

#include <set>

#include "core/settings/util_player_prefs.h"
#include "data/user_data_pack.h"
#include "engine/pictures/texture.h"
#include "engine/store/json.h"
#include "engine/store/settings.h"
#include "net/access_api.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "net/common.h"
#include "net/game_lib_data.h"
#include "net/requests.h"
#include "net/version_check.h"
#include "tests/unplayed/net/server_fixture.h"
#include "unplayed/net/game_lib_runner.h"
#include "unplayed/net/game_lib_start.h"
#include "unplayed/net/server_request.h"
#include "unplayed/widgets/member_lock.h"

using namespace Zeph;
using nlohmann::json;

namespace {

using Words = std::vector<std::string>;
using FileType = SmallPackage::FileType;

class ServerTransportTest : public ServerFixture {
 protected:
  /// An answer as the server gives it, enciphered and signed.
  static LoopbackServer::Reply Sealed(const std::string& text, int status = 200) {
    return {status, UtilSecurity::EncryptionString(text, UtilSecurity::RIJINDAEL_MANAGED_API()),
            "HTTP_SIGKEY: " + UtilSecurity::GetComputeHash(text) + "\r\n"};
  }
  static LoopbackServer::Reply Reply(const json& answer, int status = 200) { return Sealed(answer.dump(), status); }
  static json Status(int code) { return {{"status", {{"code", code}, {"msg", "from afar"}}}}; }

  void Ask(const std::string& path = "shop/buy/item") {
    ConnectContainer request(path);
    request.argParams["item_id"] = 3;
    Game().AccessRequest(std::move(request),
                         [this](const Answer& answer) { noted.push_back(AnswerAs<json>(answer).dump()); });
  }
};

TEST_F(ServerTransportTest, EachStatusHasItsWay) {
  struct Case {
    LoopbackServer::Reply reply;
    std::string title, text, buttons = "[タイトルへ][リトライ]";
  };
  const json body{{"common", Status(200)}, {"action", {{"gold", 7}}}};
  auto forged = Reply(body);
  forged.header = "HTTP_SIGKEY: 0000\r\n";
  const std::string deep = R"({"common": {"status": {"code": 200}}, "action": )" + std::string(150'000, '[') +
                           std::string(150'000, ']') + "}";
  json chatter = Status(220);
  chatter["status"]["msg"] = std::string(20'000, 'a');
  const std::string sorry = "サーバとの通信に失敗しました\n電波状態の良いところで再度お試しください";
  const Case cases[] = {
      {Reply(body), "", "", ""},
      {Reply({{"common", Status(0)}}), "通信エラー", "通信に失敗しました"},
      {Reply({{"common", Status(220)}}), "通信エラー", "from afar", "[OK]"},
      {Reply({{"common", chatter}}), "通信エラーAP80", sorry},
      {Reply({{"common", Status(12035)}}), "通信エラー(12035)", "from afar"},
      {Reply({{"common", {{"status", {{"code", 12035}, {"msg", ""}}}}}}), "通信エラー(12035)",
       "通信に失敗しました"},
      {Reply({{"action", 1}}), "通信エラーAP80", sorry},
      {Reply({{"common", Status(99018)}}, 500), "エラー(99018)", "from afar", "[タイトルへ]"},
      {{404, "lost", ""}, "通信エラーAP80", sorry},
      {{500, "out of order", ""}, "通信エラーAP80", sorry},
      {Sealed(deep), "通信エラーAP80", sorry},
      {{.body = std::string(1 << 20, 'a'), .isEndless = true},
       "ファイルエラーAP80",
       "予期せぬエラーが発生しました:サーバの応答が長すぎます",
       "[タイトルへ戻る]"},
      {forged, "通信エラー(FC9100)", "不正なデータを検出しました。\nタイトルへ戻ります", "[OK]"},
  };
  for (const auto& [reply, title, text, buttons] : cases) {
    server.Answer(reply);
    Ask();
    Wait();
    EXPECT_EQ(Title(), title);
    EXPECT_EQ(Message(), text);
    EXPECT_EQ(Buttons(), buttons) << text;
    EXPECT_EQ(Heard(), title.empty() ? Words{R"({"gold":7})"} : Words{});
    EXPECT_EQ(Queue().Current() == nullptr, title.empty());
    DialogManager::Instance()->DismissAll();
    Queue().Exit("");
    Run(1);
  }
  EXPECT_EQ(server.TakeRequests().size(), std::size(cases));
  EXPECT_EQ(TakeLog().size(), 2u) << "the message without an end, and the error that isn't enciphered";
}

/// Whoever asked hears nothing, or only what he wants to know at once.
TEST_F(ServerTransportTest, TheServiceMayBeClosedOrDemandANewerGame) {
  const auto common = [](int code, const char* more = "{}") {
    json answer = Status(code);
    answer.update(json::parse(more));
    return json{{"common", answer}, {"action", 1}};
  };
  const struct {
    LoopbackServer::Reply reply;
    const char *page, *text;
    Words heard;
  } cases[] = {
      {{210, "", ""}, "Maintenance", "", {}},
      {Reply(common(210)), "Maintenance", "", {}},
      {Reply(common(200, R"({"maintenance": {"all": 1}})")), "Maintenance", "", {"at once"}},
      {{211, "", ""}, "A", "新しいバージョンがあります\nアップデートをお願いします", {}},
      {Reply(common(211)), "A", "新しいバージョンがあります\nアップデートをお願いします", {}},
      {Reply(common(200, R"({"system": {"android_version_code": "999.0.0"}})")),
       "A",
       "新しいバージョンがあります\nアップデートをお願いします",
       {"at once"}},
  };
  for (const auto& [reply, page, text, heard] : cases) {
    SCOPED_TRACE(reply.body);
    server.Answer(reply);
    ConnectContainer request("shop/book");
    request.fastSuccessCallBack = [this](const Answer&, const std::any&) { noted.push_back("at once"); };
    Game().AccessRequest(std::move(request), [this](const Answer&) { noted.push_back("answered"); });
    Await([&] { return Loaded() != "A" || Dialog() || !noted.empty(); });
    Run(0.5);
    EXPECT_EQ(Loaded(), page);
    EXPECT_EQ(Message(), text);
    EXPECT_EQ(Heard(), heard);
    *Game().common = {};
    DialogManager::Instance()->DismissAll();
    Queue().Exit("A");
    Run(1);
  }
}

TEST_F(ServerTransportTest, EachKindOfRequestHasItsAddress) {
  using Category = ConnectContainer::Category;
  package.Put("word", FileType::DATA, "hidden", true);
  package.Put("voice", FileType::SOUND, "plain", false);
  Game().common->system.resource_version = 5;
  const std::string hidden = UtilSecurity::GetMD5Value("word");
  const struct {
    Category category;
    const char* name;
    std::string path;
  } cases[] = {{Category::MASTER, "word", "api_m/27/encrypt/" + hidden},
               {Category::MASTER_RESOURCE, "word", "api_r/7/encrypt/" + hidden},
               {Category::RESOURCE, "word", "resource/5/encrypt/" + hidden},
               {Category::ASSET_BUNDLE, "voice", "resource/5/source/voice"}};
  const ServerConfig::ServerInfo& info = ServerConfig::serverList.at(ServerConfig::ServerType::RELEASE);
  for (const auto& [category, name, path] : cases) {
    ConnectContainer request(name);
    request.category = category;
    EXPECT_EQ(ServerRequest::GetUrl(request, info), server.address + path);
  }
}

TEST_F(ServerTransportTest, ARequestSaysWhoSendsIt) {
  UtilPlayerPrefs::SetInt("master_version", 3);
  UtilPlayerPrefs::SetInt("resources_version", 4);
  UtilPlayerPrefs::SetString("network_time", "2027-01-01 00:00:00");
  Game().gameLibData->appId = "signed";
  ConnectContainer request("shop/book");
  request.protocol = ConnectContainer::Protocol::POST;
  request.isCrypt = request.isCdnMaster = true;
  request.isCache = false;
  request.token = "once";
  request.commonParams["xuid"] = "me";
  utsname phone{};
  ASSERT_EQ(uname(&phone), 0);
  const std::string system = std::string(phone.sysname) + " " + phone.release;
  const std::string device[] = {"OV: " + UtilSecurity::ToBase64String(system),
                                std::string("AV: ") + VersionCheck::ApplicationVersion,
                                "FP: " + UtilSecurity::ToBase64String(phone.machine)};
  EXPECT_EQ(
      ServerRequest::CreateHeaderInfo(request, "body"),
      (Words{"Content-Type: application/json", "SIGKEY: " + GameLibrary::Library::Instance().Signature("body"),
             "ENCRYPT: 1", "CDNMASTERREAD: 1", device[0], device[1], device[2],
             "Cache-Control: max-age=0, no-cache, no-store", "Pragma: no-cache"}));
  request.protocol = ConnectContainer::Protocol::GET;
  request.isCrypt = request.isCdnMaster = false;
  request.isCache = true;
  EXPECT_EQ(ServerRequest::CreateHeaderInfo(request, ""), Words(std::begin(device), std::end(device)));
  EXPECT_EQ(json::parse(ServerRequest::GetRequestFormat(request))["common"],
            json({{"os_type", "2"},
                  {"ov", system},
                  {"av", VersionCheck::ApplicationVersion},
                  {"mv", 3},
                  {"rv", 4},
                  {"at", "2027-01-01 00:00:00"},
                  {"retry_token", "once"},
                  {"fingerprint", phone.machine},
                  {"xuid", "me"}}));
}

TEST_F(ServerTransportTest, WhatCannotBeEncipheredIsNotSent) {
  ConnectContainer request("shop/buy/item");
  request.argParams["name"] = "\xff";  // JSON has no such text
  Game().AccessRequest(std::move(request), {});
  Wait();
  EXPECT_EQ(Title(), "FC9996AP80");
  EXPECT_EQ(Message(), "通信に失敗しました");
  EXPECT_EQ(server.TakeRequests().size(), 0u);
  const Words lines = TakeLog();
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_TRUE(lines.front().starts_with("リクエスト情報が不正です。:http")) << lines.front();
}

TEST_F(ServerTransportTest, AnAnswerThatItsCallerCannotUseLeadsToTheTitle) {
  server.Answer(Reply({{"common", Status(200)}}));
  Game().AccessRequest(ConnectContainer("shop/book"), [](const Answer&) { throw std::runtime_error("surprise"); });
  Wait();
  EXPECT_EQ(Title(), "通信エラー(FC9999AP79)");
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(ServerTransportTest, ASilentServerIsAskedThreeTimesAndThenByThePlayer) {
  ServerTransport::patience = std::chrono::seconds(1);
  server.Answer({.isSilent = true});
  Ask();
  Wait();
  EXPECT_EQ(Title(), "通信エラーAP80");
  server.Answer(Reply({{"common", Status(200)}, {"action", "here"}}));
  ServerTransport::patience = std::chrono::seconds(10);
  Press("リトライ");
  Wait();
  EXPECT_EQ(Heard(), Words{R"("here")"});

  std::set<json> tokens;
  const auto requests = server.TakeRequests();
  EXPECT_EQ(requests.size(), 4u);
  for (const auto& [head, body] : requests) {
    EXPECT_TRUE(head.starts_with("POST /api/shop/buy/item?date="));
    EXPECT_NE(head.find("\r\nENCRYPT: 1\r\n"), std::string::npos);
    const json sent = json::parse(
        UtilFile::JsonShaping(UtilSecurity::DecryptionString(body, UtilSecurity::RIJINDAEL_MANAGED_API())));
    EXPECT_EQ(sent["action"]["item_id"], 3);
    EXPECT_EQ(sent["common"]["auth_token"], "");
    EXPECT_FALSE(sent["common"].contains("system"));
    tokens.insert(sent["common"]["retry_token"]);
  }
  EXPECT_EQ(tokens.size(), 1u);
}

TEST_F(ServerTransportTest, ACardIsLockedAndUnlocked) {
  auto& user = *Game().user;
  user.user_status = {{.finish_flg = 1}};
  user.user_member = {{.user_member_id = 7}};
  Node& node = Page("A")->node->AddChild();
  auto& button = node.Add<Button>();
  auto& lock = node.Add<MemberLock>();
  lock.goLock = {node.AddChild("open"), node.AddChild("locked")};
  lock.Show(user.user_member.At(0));
  server.Answer(Reply({{"common", Status(200)}}));
  for (const int isLocked : {1, 0}) {
    button.clicked.Emit();
    Await([&] { return user.user_member.At(0)->lock_flg == isLocked; });
    EXPECT_EQ(user.user_member.At(0)->lock_flg, isLocked);
    EXPECT_EQ(lock.goLock[0]->IsActive(), !isLocked);
    EXPECT_EQ(lock.goLock[1]->IsActive(), isLocked);
  }
}

TEST_F(ServerTransportTest, APictureComesFromAfar) {
  server.Answer({200, UtilSecurity::EncryptionString(SmallPackage::Png()), ""});
  ConnectContainer request("image/far.png");
  request.successCallBack = [this](const Answer& answer) {
    noted.push_back(std::to_string(AnswerAs<std::shared_ptr<Texture>>(answer)->Width()));
  };
  Game().DownloadRequest(std::move(request), Kind::IMAGE, false);
  Wait();
  EXPECT_EQ(Heard(), Words{"2"});
  EXPECT_TRUE(server.TakeRequests().at(0).head.starts_with("GET /resource/0/source/image/far.png "));
}

// ---------------------------------------------------------------- the game library

struct SmallLibrary : GameLibrary::Library {
  int error = 0;
  bool isElsewhere = false;
  bool isSilent = false;
  std::string steps;
  bool isDeviceChanged() override { return isElsewhere; }
  void updateUserToken(Action success, Failure) override { Take("token", success); }
  void Authorize(const std::string&, Action success, Failure) override { Take("filter", success); }
  void QueryXUID(Success<GameLibrary::Xuid> success, Failure, int) override {
    Take("id", [success] { success({}); });
  }
  void UpdateKeywordList(Action success, Failure) override { Take("words", success); }
  void Take(const char* step, const Action& success) {
    steps += std::string(step) + " ";
    success();
  }
  void queryXUserIdWithRetry(Success<GameLibrary::Xuid> success, Failure failure, int) override {
    error ? failure(error, "no") : success({"me", "my app"});
  }
  void verifyMigrationCode(const std::string& code, const std::string&,
                           Success<GameLibrary::MigrationCodeVerifyResult> success, Failure failure) override {
    if (isSilent) return;
    error ? failure(error, "no") : success({.sourceXUID = "me on " + code, .balance = {3, 4}});
  }
  void requestMigration(const GameLibrary::MigrationCodeVerifyResult&, Action success, Failure) override {
    success();
  }
};

class GameLibTest : public ServerTransportTest {
 protected:
  GameLibTest() {
    auto made = std::make_unique<SmallLibrary>();
    library = made.get();
    GameLibrary::Library::Use(std::move(made));
  }
  ~GameLibTest() override { GameLibrary::Library::Use(std::make_unique<GameLibrary::Library>()); }
  static GameLibData& Data() { return *Game().gameLibData; }

  SmallLibrary* library;
};

TEST_F(GameLibTest, AnAccountComesFromAnotherDevice) {
  Data().QueryXUserIdWithRetry([this] { noted.push_back(Data().xuid + ", " + Data().appId); });
  Run(0.2);
  EXPECT_EQ(Heard(), Words{"me, my app"});
  Data().verifyMigrationCode("the ship", "secret",
                             [](const auto& account) { Data().RequestMigration(account, {}); }, {});
  Run(0.5);
  EXPECT_EQ(Data().xuid, "me on the ship");
  EXPECT_EQ(Data().charge + Data().free, 7);

  ConnectContainer request("REQUEST_MIGRATION");
  request.argParams["verify"] = GameLibrary::MigrationCodeVerifyResult{.sourceXUID = "me", .balance = {3, 4}};
  request.successCallBack = [this](const Answer& answer) { noted.push_back(AnswerAs<json>(answer).dump()); };
  Requests::AskGameLibrary(std::move(request));
  Run(0.5);
  EXPECT_EQ(Heard(), Words{R"({"charge":3,"free":4,"xuid":"me"})"});
}

TEST_F(GameLibTest, ThePlayerHearsOfAnErrorBeforeTheCallerGoesOn) {
  library->error = 7004;
  Data().verifyMigrationCode("1", "2", {}, [this] { noted.push_back("error"); });
  Run(0.5);
  EXPECT_EQ(Title(), "エラーコード(G7004)");
  EXPECT_EQ(Heard(), Words{});
  Press("OK");
  EXPECT_EQ(Heard(), Words{"error"});
  EXPECT_FALSE(Queue().Current());

  library->error = 5;
  Data().QueryXUserIdWithRetry([this] { noted.push_back("now"); });
  Run(0.5);
  EXPECT_EQ(Title(), "通信エラー(G5)");
  library->error = 0;
  Press("リトライ");
  EXPECT_EQ(Heard(), Words{"now"});
}

TEST_F(GameLibTest, WhoCannotGoOnWithHisAccountBeginsAnewOrLeaves) {
  const struct {
    int error;
    const char *button, *page, *xuid;
    bool isForgotten;
  } cases[] = {{14, "タイトルへ", "Title", "me", false},
               {17, "タイトルへ", "Title", "me", false},
               {20, "はい", "InitSplash", "", true},
               {3000, "はい", "Title", "", false},
               {8012, "はい", "Title", "", false}};
  for (const auto& [error, button, page, xuid, isForgotten] : cases) {
    SCOPED_TRACE(error);
    library->error = error;
    Data().xuid = "me";
    for (const char* key : {"NovelData", "a setting"}) UtilPlayerPrefs::SetString(key, "page 3");
    Data().QueryXUserIdWithRetry({});
    Run(0.5);
    EXPECT_EQ(Title(), "エラーコード(G" + std::to_string(error) + ")");
    Press(button);
    EXPECT_EQ(Loaded(), page);
    EXPECT_FALSE(Dialog());
    EXPECT_EQ(Data().xuid, xuid);
    for (const char* key : {"NovelData", "a setting"}) EXPECT_EQ(UtilPlayerPrefs::IsEnable(key), !isForgotten);
    Queue().Exit("A");
    Run(1);
  }
}

TEST_F(GameLibTest, ACarelessCallerLeavesNothingBehind) {
  Data().verifyMigrationCode("1", "2", [](const auto&) { throw std::runtime_error("surprise"); }, {});
  Run(1);
  EXPECT_FALSE(Queue().Current());
  EXPECT_FALSE(IsLoadingShown());
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(GameLibTest, WhoGivesUpWaitingSeesNoIndicatorAnyMore) {
  library->isSilent = true;
  Data().verifyMigrationCode("1", "2", {}, {});
  Run(0.5);
  EXPECT_TRUE(IsLoadingShown());
  Queue().Cancel();
  Run(1);
  EXPECT_FALSE(IsLoadingShown());
}

TEST_F(GameLibTest, TheGameBeginsWhenItsLibraryIsReady) {
  const struct {
    const char* answer;  // to whether the data may move to this device; none: it is the same one
    const char* steps;
    const char* page;
  } cases[] = {{"", "filter id words ", "A"}, {"はい", "token filter id words ", "A"}, {"いいえ", "", "Title"}};
  for (const auto& [answer, steps, page] : cases) {
    SCOPED_TRACE(answer);
    library->steps.clear();
    library->isElsewhere = *answer != '\0';
    Game().isInitialize = false;
    GameLibStart::DeviceChanged([this] { noted.push_back("ready"); });
    Run(0.5);
    EXPECT_EQ(Title(), library->isElsewhere ? "デバイス変更" : "");
    if (library->isElsewhere) Press(answer);
    Run(1);
    EXPECT_EQ(library->steps, steps);
    EXPECT_EQ(Heard(), *steps ? Words{"ready"} : Words{});
    EXPECT_EQ(Game().isInitialize, *steps != '\0');
    EXPECT_EQ(Loaded(), page);
  }
}

TEST_F(RequestFixture, WithoutTheLibraryNothingIsKnown) {
  GameLibData& data = *Game().gameLibData;
  data.QueryXUserIdWithRetry([this] { noted.push_back("?"); });
  data.IsNGWordFilter("text", [this](auto) { noted.push_back("?"); });
  EXPECT_TRUE(data.IsRestricted());
  Run(0.2);
  EXPECT_EQ(Heard(), Words{});
  EXPECT_EQ(TakeLog(), Words{"Nobody answers QUERY_XUSERID_WITHRETRY"});
}

TEST_F(RequestFixture, ANewPlayerFindsNothingOfTheOldOne) {
  UtilPlayerPrefs::SetString("NovelData", "page 3");
  Game().gameLibData->xuid = "somebody";
  Game().gameLibData->charge = 3;
  UtilFile::SaveCacheFile(UtilFile::LocalPersistentCachePath() + "NovelData", "page 3", true);
  DeleteAllUserData();
  app.settings.Finish();
  EXPECT_FALSE(UtilPlayerPrefs::IsEnable("NovelData"));
  EXPECT_TRUE(UtilPlayerPrefs::IsEnable("is_title"));
  EXPECT_FALSE(UtilFile::IsPersistentCacheFile("NovelData"));
  EXPECT_EQ(Game().gameLibData->xuid, "");
  EXPECT_EQ(Game().gameLibData->charge, 3);
}

}  // namespace
