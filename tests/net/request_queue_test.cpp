#include "core/settings/util_player_prefs.h"
#include "engine/store/json.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/util_file.h"
#include "pack/archive.h"
#include "tests/net/request_fixture.h"
#include "ui/dialogs/common_dialog.h"

using namespace Zeph;

namespace {

using Words = std::vector<std::string>;

class RequestQueueTest : public RequestFixture {
 protected:
  void PutText(const std::string& name) {
    package.Put(name, SmallPackage::FileType::DATA, "words of " + name, true);
  }
};

TEST_F(RequestQueueTest, LoadsComeOneAFrameInTheirOrder) {
  for (const char* name : {"a", "b", "c"}) PutText(name);
  for (const char* name : {"c", "a", "b"}) Load(name, Kind::TEXT);
  EXPECT_EQ(Heard(), Words{});
  EXPECT_EQ(Game().RequestCount(), 3);
  Frames(1);
  EXPECT_EQ(Heard(), Words{});
  EXPECT_EQ(Game().RequestCount(), 2);
  for (const char* name : {"c", "a", "b"}) {
    Await([this] { return !noted.empty(); });
    EXPECT_EQ(Heard(), Words{std::string(name) + " words of " + name});
  }
}

TEST_F(RequestQueueTest, EachKindIsStoredInItsOwnForm) {
  package.Put("picture", SmallPackage::FileType::IMAGE, SmallPackage::Png(), true);
  package.Put("plain", SmallPackage::FileType::MEDIA, "plain words", false);
  Load("picture", Kind::IMAGE);
  Load("plain", Kind::FILE);
  Load("picture", Kind::ZIP_FILE);  // never comes
  Run(0.2);
  EXPECT_EQ(Heard(), (Words{"picture", "plain plain words"}));
  EXPECT_EQ(TakeLog(), Words{"Nobody answers picture"});
}

TEST_F(RequestQueueTest, WhatCannotBeReadIsNoneAndBlocksNobody) {
  PutText("after");
  package.Put("broken", SmallPackage::FileType::IMAGE, "no picture", true);
  package.Put("torn", SmallPackage::FileType::ASSET_BUNDLE, "no archive", false);
  Load("missing", Kind::IMAGE);
  Load("broken", Kind::IMAGE);
  Load("torn", Kind::ASSET_BUNDLE);
  ConnectContainer request("missing");
  request.successCallBack = [this](const Answer&) { noted.push_back("success"); };
  request.errorCallBack = [this](const Answer&) { noted.push_back("error"); };
  Game().DownloadRequest(request, Kind::IMAGE);
  Game().DownloadRequest(request, Kind::TEXT);
  request.errorCallBack = [](const Answer&) { throw std::runtime_error("a careless caller"); };
  Game().DownloadRequest(request, Kind::IMAGE);
  request.errorCallBack2 = [this](const Answer&, const std::any&) {
    noted.push_back("dealt with");
    return true;
  };
  Game().DownloadRequest(request, Kind::TEXT);
  Load("after", Kind::TEXT);
  Await([this] { return noted.size() == 7; });
  EXPECT_EQ(Heard(), (Words{"missing none", "broken none", "torn none", "error", "error", "dealt with",
                            "after words of after"}));
  EXPECT_EQ(TakeLog().size(), 10u);
}

TEST_F(RequestQueueTest, ABundleGoesOnceItsCallerHasLookedUnlessHeKeepsIt) {
  package.Put("bundle", SmallPackage::FileType::ASSET_BUNDLE, pack::Archive({{"a", "b"}}), false);
  for (const bool isKept : {false, true}) {
    std::shared_ptr<AssetBundle> bundle;
    ConnectContainer request("bundle");
    request.isUnload = !isKept;
    request.successCallBack = [&](const Answer& answer) {
      bundle = AnswerAs<std::shared_ptr<AssetBundle>>(answer);
      EXPECT_EQ(bundle->LoadBytes("a"), "b");
    };
    Game().DownloadRequest(std::move(request), Kind::ASSET_BUNDLE);
    Await([&] { return bundle != nullptr; });
    EXPECT_EQ(bundle->LoadBytes("a"), isKept ? "b" : "");
  }
}

TEST_F(RequestQueueTest, APlayerMayAskAgainForAText) {
  PutText("next");
  Load("late", Kind::TEXT);
  Load("next", Kind::TEXT);
  Frames(1);
  Game().AccessRequest(ConnectContainer("home/top"));  // has nothing to do with it
  Run(1);
  EXPECT_EQ(TakeLog().size(), 2u);
  EXPECT_EQ(Title(), "通信エラー");
  EXPECT_EQ(Heard(), Words{});
  package.Write("data/late", UtilSecurity::EncryptionString("here I am"));
  Press("リトライ");
  EXPECT_EQ(Heard(), (Words{"late here I am", "next words of next"}));
  EXPECT_FALSE(Dialog());
}

/// Nothing else would go on without his answer.
TEST_F(RequestQueueTest, ThePlayerIsAskedWhateverElseIsShown) {
  PutText("next");
  Load("late", Kind::TEXT);
  Load("next", Kind::TEXT);
  Frames(1);
  CommonDialog::OkOnly("先客", "");
  Run(1);
  EXPECT_EQ(Title(), "通信エラー");
  DialogManager::Instance()->DismissAll();
  Run(1);
  EXPECT_EQ(Title(), "通信エラー");
  package.Write("data/late", UtilSecurity::EncryptionString("here I am"));
  Press("リトライ");
  EXPECT_EQ(Heard(), (Words{"late here I am", "next words of next"}));
  TakeLog();
}

TEST_F(RequestQueueTest, APageChangeDropsWhatWaits) {
  for (const char* name : {"a", "b"}) PutText(name);
  Load("a", Kind::TEXT);
  Load("b", Kind::TEXT);
  Frames(1);  // one is under way
  Game().StartLoading();
  Queue().AccessPause(true);
  Queue().Exit("B");
  Load("b", Kind::TEXT);
  Run(1);
  EXPECT_EQ(Heard(), Words{"b words of b"});
  EXPECT_EQ(Loaded(), "B");
  EXPECT_FALSE(Page("B")->isStopBackKey);
}

TEST_F(RequestQueueTest, AnAnswerFromTheDeviceLeavesLoadsAlone) {
  for (const char* name : {"a", "b"}) PutText(name);
  Load("a", Kind::TEXT);
  Load("b", Kind::TEXT);
  Frames(1);
  Game().AccessRequest(ConnectContainer("home/top"));
  Run(0.2);
  EXPECT_EQ(Heard(), (Words{"a words of a", "b words of b"}));
}

TEST_F(RequestQueueTest, ACancelledLoadMakesWay) {
  PutText("next");
  Load("missing", Kind::TEXT);
  Load("next", Kind::TEXT);
  Run(0.2);
  int cancelled = 0;
  Queue().cancelCallback = [&] { ++cancelled; };
  Queue().Cancel();
  Queue().Cancel();
  Run(0.2);
  EXPECT_EQ(cancelled, 1);
  EXPECT_EQ(Heard(), Words{"next words of next"});
  TakeLog();
}

// ---------------------------------------------------------------- API requests

TEST_F(RequestQueueTest, TheGameAnswersInsideTheCall) {
  Game().StartLoading();
  ConnectContainer request("home/top");
  request.successCallBack = [this](const Answer&) { noted.push_back("own"); };
  Game().AccessRequest(request);
  EXPECT_EQ(Heard(), Words{"own"});
  Game().AccessRequest(request, [this](const Answer&) { noted.push_back("given"); });
  EXPECT_EQ(Heard(), Words{"given"});
  EXPECT_EQ(Game().RequestCount(), 0);
  Run(0.5);
  EXPECT_FALSE(IsLoadingShown());

  Game().StartLoading();
  Game().AccessRequest(request, [](const Answer&) { throw std::runtime_error("a careless caller"); });
  Run(0.5);
  EXPECT_FALSE(IsLoadingShown());
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(RequestQueueTest, WhatNobodyAnswersEndsTheWaiting) {
  EXPECT_TRUE(GameManager::IsAnswered("home/top"));
  EXPECT_FALSE(GameManager::IsAnswered("shop/book"));
  Game().StartLoading();
  Run(0.5);
  EXPECT_TRUE(IsLoadingShown());
  const auto note = [this](const Answer&) { noted.push_back("?"); };
  Game().AccessRequest(ConnectContainer("shop/book"), note, note);
  Run(0.5);
  EXPECT_FALSE(IsLoadingShown());
  EXPECT_EQ(Heard(), Words{});
  EXPECT_EQ(TakeLog(), Words{"Nobody answers shop/book"});
}

TEST_F(RequestQueueTest, WhatOnlyAServerHasBlocksNobody) {
  PutText("after");
  ConnectContainer request("list");
  request.successCallBack = [this](const Answer& list) {
    noted.push_back(list.has_value() ? "a list" : "no list");
  };
  Game().AccessGameLibRequest(request);
  Game().AccessMasterResourcesRequest(request, true);
  Load("after", Kind::TEXT);
  Run(0.2);
  EXPECT_EQ(Heard(), (Words{"no list", "after words of after"}));
  EXPECT_EQ(TakeLog(), Words{"Nobody answers list"}) << "the first one";
}

// ---------------------------------------------------------------- beginning anew

TEST_F(RequestQueueTest, ANewDayLeadsToTheTitle) {
  app.calendar.now = [] { return std::chrono::sys_days(std::chrono::January / 2 / 2027) + std::chrono::hours(3); };
  app.calendar.offset = [](auto) { return std::chrono::seconds(0); };
  UtilPlayerPrefs::SetString("network_time", "2027-01-01 23:59:00");
  EXPECT_TRUE(Game().CheckDateUpdate());
  EXPECT_TRUE(Queue().IsPaused());
  EXPECT_EQ(UtilPlayerPrefs::GetString("network_time"), "2027-01-01 23:59:00");
  UtilPlayerPrefs::SetString("network_time", "2027-01-02 00:01:00");
  EXPECT_FALSE(Game().CheckDateUpdate());
  EXPECT_GT(UtilPlayerPrefs::GetString("network_time"), "2027-01-02 02:59:59");
}

}  // namespace
