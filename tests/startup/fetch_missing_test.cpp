/*
 * Checks how missing files are fetched and shown on a progress bar. Voices puts files into a small
 * package and lists them as missing, Fetch runs the download as a routine of the game, and
 * AwaitAll runs frames until that routine has set isAllThere. The size given to Voices is
 * independent of what the files hold; it decides whether the player is asked first.
 */
#include "startup/fetch_missing.h"

#include <chrono>
#include <thread>

#include "engine/scene/scene.h"
#include "engine/widgets/image.h"
#include "tests/net/request_fixture.h"
#include "ui/widgets/progress_controller.h"

using namespace Zeph;

namespace {

class FetchMissingTest : public RequestFixture {
 protected:
  FetchMissingTest() {
    Node& node = app.scenes.Active().Root().AddChild();
    progress = node.Add<ProgressController>();
    progress->counts = &node.AddChild();
    for (auto* label : {&progress->txtNowCount, &progress->txtMaxCount, &progress->text}) {
      *label = node.AddChild().Add<Label>();
    }
    progress->bar = node.AddChild().Add<Image>();
  }

  /// So many voices that the device lacks.
  ResourceDataPack::DownloadList Voices(int count, uint64_t size) {
    ResourceDataPack::DownloadList missing{{}, size};
    for (int i = 0; i < count; ++i) {
      const std::string name = "voice/" + std::to_string(i);
      package.Put(name, SmallPackage::FileType::MEDIA, "la", false);
      missing.files.emplace_back(ConnectContainer(name), Kind::FILE);
    }
    return missing;
  }
  // Takes the list by value, so it lives in the routine's own frame across the waits.
  Routine Fetch(ResourceDataPack::DownloadList missing) {
    co_await FetchMissing(std::move(missing), progress);
    isAllThere = true;
  }

  void AwaitAll() {
    for (int i = 0; i < 5000 && !isAllThere; ++i, Frames(1)) {
      EXPECT_EQ(progress->txtNowCount->Text(), std::to_string(progress->nowCount));
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(isAllThere);
  }

  Ref<ProgressController> progress;
  bool isAllThere = false;
};

TEST_F(FetchMissingTest, AsksForSomeInEachFrameAndCountsWhatHasCome) {
  Queue().AccessPause(true);
  Game().StartRoutine(Fetch(Voices(23, 102'400'000)));
  // With the queue paused nothing finishes, so the count can only grow: 11 at once, 11 more after
  // a frame, then the last one of 23.
  for (const int asked : {11, 22, 23, 23}) {
    EXPECT_EQ(Game().RequestCount(), asked);
    Frames(1);
  }
  Queue().AccessPause(false);
  AwaitAll();
  EXPECT_EQ(progress->text->Text(), "100%");
}

TEST_F(FetchMissingTest, ALargeDownloadWaitsForThePlayer) {
  // One more than the 102'400'000 that pass without a question above.
  Game().StartRoutine(Fetch(Voices(1, 102'400'001)));
  Run(1);
  EXPECT_EQ(Title(), "大容量通信確認");
  EXPECT_EQ(progress->nowCount, 0);
  Press("OK");
  AwaitAll();
  EXPECT_FALSE(Dialog());
}

}  // namespace
