#include "unplayed/net/util_zip_file.h"

#include "net/cache/util_file.h"
#include "pack/archive.h"
#include "tests/net/cache/small_package.h"

using namespace Zeph;

namespace {

using UtilZipFileTest = WithSmallPackage;

TEST_F(UtilZipFileTest, AnArchiveIsUnpackedWholeAndOnlyIntoItsFolder) {
  const std::string home = UtilFile::LocalPersistentCachePath();
  const std::string good = pack::Archive({{"a.txt", "in a"}, {"below/empty.txt", ""}});
  const struct {
    std::string archive;
    bool isUnpacked;
  } cases[] = {{good, true},
               {pack::Archive({{"a.txt", "other"}, {"../outside.txt", "?"}}), false},
               {pack::Archive({{"a.txt", "other"}, {home + "outside.txt", "?"}}), false},
               {good.substr(0, good.size() / 2), false},
               {"", false}};
  for (const auto& [archive, isUnpacked] : cases) {
    EXPECT_EQ(UtilZipFile::DoDecompression_FileBuffer(archive, home + "atlas"), isUnpacked);
    EXPECT_EQ(TakeLog().size(), isUnpacked ? 0u : 1u);
    EXPECT_EQ(UtilFile::LoadPersistentCacheStringFile("atlas/a.txt", false), "in a");
    EXPECT_TRUE(UtilFile::IsPersistentCacheFile("atlas/below/empty.txt"));
    EXPECT_FALSE(UtilFile::IsPersistentCacheFile("outside.txt"));
  }
  package.Write("atlas.zip", pack::Archive({{"a.txt", "newer"}}));
  EXPECT_TRUE(UtilZipFile::DoDecompression_File((package.folder.path / "atlas.zip").string(), home + "atlas"));
  EXPECT_EQ(UtilFile::LoadPersistentCacheStringFile("atlas/a.txt", false), "newer");
}

}  // namespace
