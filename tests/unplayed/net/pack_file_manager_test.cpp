#include "unplayed/net/pack_file_manager.h"

#include "engine/scene/scene.h"
#include "pack/archive.h"
#include "tests/net/cache/small_package.h"

using namespace Zeph;
using BIND_TYPE = PackFileManager::BIND_TYPE;

namespace {

class PackFileManagerTest : public WithSmallPackage {
 protected:
  PackFileManagerTest() {
    for (const std::string name : {"a", "b"}) {
      package.Write("data/mwtemp/pack_cpk/" + name + ".cpk", pack::Archive({{name + ".txt", "in " + name}}));
    }
  }
  std::string Bind(std::vector<std::string> archives, BIND_TYPE type) {
    std::string told;
    binder.BindPackArchive(std::move(archives), [&] { told += "bound"; }, [&] { told += "error"; }, type);
    Run(1);
    return told;
  }
  std::string Read(std::vector<std::string> names) {
    std::string told;
    const auto tell = [&](const PackFileManager::Files& files) {
      for (const auto& [name, content] : files) told += content + ";";
    };
    binder.GetBinary(std::move(names), tell, [&] { told += "error;"; });
    Run(1);
    return told;
  }

  std::string ReadOne(const std::string& name) {
    std::string told;
    binder.GetBinary(name, [&](const std::string& content) { told += content; }, [&] { told += "error"; });
    Run(1);
    return told;
  }

  PackFileManager& binder = app.scenes.Active().Root().AddChild("Binder").Add<PackFileManager>();
};

TEST_F(PackFileManagerTest, FilesAreReadAsLongAsTheirArchiveIsBound) {
  EXPECT_EQ(Bind({"a.cpk"}, BIND_TYPE::NONE), "bound");
  EXPECT_EQ(Read({"a.txt"}), "error;");
  EXPECT_EQ(Bind({"a.cpk"}, BIND_TYPE::MAIN_SCENE), "bound");
  EXPECT_EQ(Bind({"missing.cpk", "a.cpk", "b.cpk"}, BIND_TYPE::TEMP), "error");
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_EQ(Read({"a.txt", "missing", "b.txt"}), "error;in a;in b;");
  EXPECT_EQ(ReadOne("b.txt") + ", " + ReadOne("missing"), "in b, error");

  binder.Unbind({"a.cpk"}, BIND_TYPE::TEMP);  // bound for somebody else
  binder.RemovePackArchiveFile(BIND_TYPE::TEMP);
  EXPECT_EQ(Read({"a.txt"}), "in a;");
  EXPECT_EQ(Read({"b.txt"}), "error;");
  binder.SetEnabled(false);
  EXPECT_EQ(Read({"a.txt"}), "error;");
}

TEST_F(PackFileManagerTest, EachBinderHasItsOwnFileOfAName) {
  PackFileManager& other = app.scenes.Active().Root().AddChild("Other").Add<PackFileManager>();
  std::string told;
  for (const auto& [asked, archive] : {std::pair(&binder, "c"), {&other, "d"}}) {
    package.Write(std::string("data/mwtemp/pack_cpk/") + archive, pack::Archive({{"same.txt", archive}}));
    asked->BindPackArchive({archive}, {}, {}, BIND_TYPE::TEMP);
  }
  Run(1);
  for (PackFileManager* asked : {&binder, &other}) {
    asked->GetBinary("same.txt", [&](const std::string& content) { told += content; }, {});
  }
  Run(1);
  EXPECT_EQ(told, "cd");
}

TEST_F(PackFileManagerTest, WhatIsStillBeingBoundGoesWithTheRest) {
  std::string told;
  binder.BindPackArchive({"a.cpk", "b.cpk"}, [&] { told += "bound"; }, [&] { told += "error"; }, BIND_TYPE::TEMP);
  binder.SetEnabled(false);
  Run(1);
  EXPECT_EQ(told, "error");
  EXPECT_EQ(Read({"a.txt"}), "error;");
  EXPECT_EQ(Bind({"a.cpk"}, BIND_TYPE::TEMP), "bound");
}

}  // namespace
