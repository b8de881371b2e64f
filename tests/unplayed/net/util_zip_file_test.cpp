#include "unplayed/net/util_zip_file.h"

#include <zip.h>

#include "net/cache/asset_bundle.h"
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

/// Zeros, packed to a thousandth.
std::string Bomb(std::initializer_list<const char*> names, const std::string& zeros) {
  zip_source_t* place = zip_source_buffer_create(nullptr, 0, 0, nullptr);
  zip_source_keep(place);
  zip_t* archive = zip_open_from_source(place, ZIP_TRUNCATE, nullptr);
  for (const char* name : names) {
    zip_file_add(archive, name, zip_source_buffer(archive, zeros.data(), zeros.size(), 0), 0);
  }
  zip_close(archive);
  std::string bytes(1 << 20, '\0');
  zip_source_open(place);
  bytes.resize(static_cast<size_t>(zip_source_read(place, bytes.data(), bytes.size())));
  zip_source_close(place);
  zip_source_free(place);
  return bytes;
}

TEST_F(UtilZipFileTest, ASmallArchiveDoesNotFillTheDisk) {
  const std::string home = UtilFile::LocalPersistentCachePath();
  const std::string zeros(AssetBundle::LARGEST_ASSET / 2, '\0');
  const std::string bomb = Bomb({"c", "d", "e"}, zeros);
  EXPECT_LT(bomb.size(), 200'000u);
  EXPECT_FALSE(UtilZipFile::DoDecompression_FileBuffer(bomb, home));
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_FALSE(UtilFile::IsPersistentCacheFile("c"));
}

}  // namespace
