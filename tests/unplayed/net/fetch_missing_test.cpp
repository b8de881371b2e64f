#include "unplayed/net/fetch_missing.h"

#include <chrono>
#include <thread>

#include "tests/net/request_fixture.h"

using namespace Zeph;

namespace {

TEST_F(RequestFixture, MissingFilesAreAskedForBitByBit) {
  std::vector<std::string> names;
  for (int i = 0; i < 23; ++i) {
    names.push_back("voice/" + std::to_string(i));
    package.Put(names.back(), SmallPackage::FileType::MEDIA, "la", false);
  }
  const auto findMissing = [&names] {
    ResourceDataPack::DownloadList missing;
    for (const auto& name : names) missing.files.emplace_back(ConnectContainer(name), Kind::FILE);
    return missing;
  };
  size_t came = 0;
  Game().StartRoutine(FetchMissing(findMissing, [&came] { ++came; }));
  std::vector<int> waiting;  // while one of them is read
  for (int i = 0; i < 5000 && came < names.size(); ++i, Frames(1)) {
    if (const int count = Game().RequestCount(); count > 0) waiting.push_back(count);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(came, names.size());
  waiting.resize(3);
  EXPECT_EQ(waiting, (std::vector{10, 20, 20}));
}

}  // namespace
