#include "net/cache/load.h"

#include <chrono>
#include <future>
#include <set>

#include "core/engine.h"
#include "engine/figure/layered_figure.h"
#include "engine/pictures/stored_picture.h"
#include "engine/pictures/texture.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/util_security.h"
#include "pack/archive.h"
#include "tests/net/cache/small_package.h"

using namespace Zeph;

namespace {

/// Several workers at once, as when a page opens; the thread sanitizer runs this, too.
class LoadTest : public RunningApp {
 protected:
  template <class T>
  static Routine Fetch(std::shared_ptr<Load<T>> load, std::vector<std::shared_ptr<T>>& come) {
    come.push_back(co_await load);
  }
  /// All twenty of them; the game does something else meanwhile.
  template <class T>
  std::vector<std::shared_ptr<T>> FetchAll(
      const std::function<std::shared_ptr<T>(const std::string& name)>& make,
      const std::function<void()>& meanwhile = [] {}) {
    std::vector<std::shared_ptr<T>> come;
    for (int i = 0; i < 20; ++i) {
      const std::string name = std::to_string(i);
      app.routines.Start(somebody, Fetch(Load<T>::Begin(name, [make, name] { return make(name); }), come));
      meanwhile();
    }
    Run(10);
    return come;
  }
  const Object somebody;
};

TEST_F(LoadTest, ThePicturesOfAPageAreReadSideBySide) {
  pack::NamedFiles files;
  for (int i = 0; i < 20; ++i) files.emplace_back(std::to_string(i), SmallPackage::Png());
  const auto bundle = AssetBundle::LoadFromMemory(pack::Archive(files));
  const auto pictures = FetchAll<Texture>([bundle](const std::string& name) { return bundle->LoadTexture(name); });
  std::set<size_t> looks;
  for (const auto& picture : pictures) {
    ASSERT_TRUE(picture);
    looks.insert(picture->Look());
  }
  EXPECT_EQ(looks.size(), 20u) << "two pictures pass for the same one";
}

TEST_F(LoadTest, ADamagedFiguresPictureEndsOnItsWorker) {
  const std::string picture = StoredPicture::Write(1, 1, std::vector<uint8_t>(4, 255));
  const auto figures = FetchAll<const FigureParts>(
      [picture](const std::string& name) { return FigureParts::Read("{", Texture::FromPacked(name, picture)); },
      [] { Texture::FromFile("page", 1, 1)->IsReadable(); });  // as drawing asks
  EXPECT_EQ(figures, std::vector<std::shared_ptr<const FigureParts>>(20));
  EXPECT_EQ(TakeLog().size(), 20u);
}

TEST_F(LoadTest, EveryWorkerDeciphers) {
  const auto texts = FetchAll<std::string>([](const std::string& name) {
    const auto& cipher = UtilSecurity::RIJINDAEL_MANAGED_API();
    const std::string text = UtilSecurity::DecryptionString(UtilSecurity::EncryptionString(name, cipher), cipher);
    return std::make_shared<std::string>(UtilSecurity::GetMD5Value(text.substr(0, name.size())));
  });
  // They come in the order in which their workers end.
  std::set<std::string> come, wanted;
  for (const auto& text : texts) come.insert(text ? *text : "nothing");
  for (int i = 0; i < 20; ++i) wanted.insert(UtilSecurity::GetMD5Value(std::to_string(i)));
  EXPECT_EQ(come, wanted);
}

TEST_F(LoadTest, NoPlayersFrameWaitsForAWorker) {
  std::promise<void> opened;
  std::vector<std::shared_ptr<std::string>> come;
  const auto make = [isOpen = opened.get_future().share()] {
    isOpen.wait_for(std::chrono::minutes(1));
    return std::make_shared<std::string>("a picture");
  };
  app.waitsForWorkers = false;
  app.routines.Start(somebody, Fetch(Load<std::string>::Begin("slow", make), come));
  Frames(3, 5);
  EXPECT_TRUE(come.empty());
  opened.set_value();
  app.waitsForWorkers = true;
  Frames(1);
  EXPECT_EQ(come.size(), 1u);
}

}  // namespace
