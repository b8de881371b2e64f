#include <set>

#include "engine/pictures/texture.h"
#include "engine/sound/cue_sheet.h"
#include "engine/sound/wave.h"
#include "engine/store/json.h"
#include "net/cache/sys_version_resource.h"
#include "net/cache/util_security.h"
#include "pack/archive.h"
#include "tests/engine/sound/sheet_maker.h"
#include "tests/pack/packed_content.h"
#include "tests/support/source_folder.h"

namespace {

namespace fs = std::filesystem;
using nlohmann::json;

/// A picture, a person, a tap, a title call, a film and a story that needs them.
class ResourcesTest : public PackedContent {
 protected:
  ResourcesTest() { WriteContent(); }

  void WriteContent() const {
    Write("art/textures.json", "{}");
    Write("art/interface/parts.json", "{}");
    Write("art/sea.svg",
          Svg(40, 20, "<path fill='blue' d='M0 0h30v20h-30z'/><path fill='red' d='M30 0h9v20h-9z'/>"));
    Write("pictures.csv",
          "resource,drawing,part,width\n"
          "image/novel/background/isle/sea.jpg,sea.svg,10 0 20 20,40\n");
    Write("people.csv", "name,figure,layouts\nkeeper,isle/keeper,\n");
    Write("offsets.csv", "place,x,y,scale\nnovel,-0.5,2,1\n");
    std::string keeper;
    for (const std::string part : {"body", "eyes1", "eyes2", "eyes3", "face-Base", "face-smile", "hair-front"}) {
      keeper += "<g id='" + part + "'><path fill='red' d='M9 9h90v90h-90z'/></g>";
    }
    Write("art/people/keeper.svg", Svg(1000, 1600, keeper));
    const fs::path recordings = SourceFolder() / "content/sound/out";
    Write("sound/tap.ogg", pack::ReadFile(recordings / "se/se_system_tap.ogg"));
    Write("sound/other/tap.ogg", pack::ReadFile(recordings / "se/se_system_tap_decide.ogg"));
    Write("sound/second.ogg", pack::ReadFile(recordings / "se/se_system_tap_decide.ogg"));
    Write("sound/call.ogg", pack::ReadFile(recordings / "voice/voice_title_toki.ogg"));
    Write("sound/sheets.csv",
          "sheet,cue,file,loop,volume\n"
          "build_system,se_tap,tap.ogg,,\n"
          "se/short,se_first,tap.ogg,,\n"
          "se/short,se_second,second.ogg,,\n"
          "bgm/calls,call,call.ogg,yes,50\n");
    Write("movie/noise.webm", "\x1a\x45\xdf\xa3 noise");
    Write("movie/wave.webm", "\x1a\x45\xdf\xa3 wave");
    Write("stories/stories.csv", "id,file,title\n7,landing,\"sand, salt\"\n");
    Write("stories/scripts/landing.txt",
          "[ip_set name=isle]\n"
          "[bg_load name=sky storage=sea][persona_load name=he storage=keeper]\n"
          "; [bg_load name=none storage=none]\n"
          "[se_play storage=se_tap][bgm_play storage=call][scene]\n");
  }

  std::map<std::string, Zeph::Sys_Version_Resource, std::less<>> Records() const {
    return Zeph::ReadVersionList(ReadPacked("data/resource/sys_resource_version_master.bin")).value().dic;
  }
  std::string Stored(const std::string& name) const {
    return ReadPacked("data/" + Zeph::StoredName(Records().at(name)));
  }
};

TEST_F(ResourcesTest, AreStoredAsTheirLoadersReadThem) {
  Pack();
  const auto sea = Records().at("image/novel/background/isle/sea.jpg");
  EXPECT_EQ(sea.file_type, 20);
  EXPECT_EQ(Zeph::StoredName(sea), Zeph::UtilSecurity::GetMD5Value(sea.file_name));
  const std::string picture = Zeph::UtilSecurity::DecryptionFile(Stored(sea.file_name));
  EXPECT_EQ(picture.size(), (sea.file_size + 15) / 16 * 16);
  const auto texture = engine::Texture::FromEncoded(picture);
  ASSERT_TRUE(texture);
  EXPECT_EQ(texture->Width(), 40);
  EXPECT_EQ(texture->Height(), 40);

  const std::string script = Zeph::UtilSecurity::DecryptionFile(Stored("scenarios/script/7.txt"));
  EXPECT_TRUE(script.starts_with("[ip_set name=isle]"));
  const std::string offsets = Zeph::UtilSecurity::DecryptionFile(Stored("data/personas/isle/keeper"));
  EXPECT_EQ(json::parse(offsets.substr(0, offsets.rfind('}') + 1)).at("novel").at("offsetX"), "-0.5");
}

TEST_F(ResourcesTest, SoundsLieInSheetsAndLongOnesInTheirBanks) {
  Pack();
  const auto sheet =
      engine::CueSheet::Open(Package() / "data/sound/bgm/calls.acb", Package() / "data/sound/bgm/calls.awb");
  ASSERT_TRUE(sheet && sheet->Find("call"));
  engine::Cue& call = *sheet->Find("call");
  EXPECT_EQ(call.archive.extension(), ".awb");
  EXPECT_EQ(call.gain, 0.5f);
  ASSERT_TRUE(call.Open() && call.loop);
  EXPECT_EQ(call.loop->length, call.Open()->length);

  const auto built = engine::CueSheet::Open(Package() / "buildin/sound/build_system.acb", {});
  ASSERT_TRUE(built && built->Find("se_tap"));
  EXPECT_FALSE(built->Find("se_tap")->loop);
  EXPECT_FALSE(fs::exists(Package() / "buildin/sound/build_system.awb")) << "nothing in it lasts long";
  const auto shorts =
      engine::CueSheet::Open(Package() / "data/sound/se/short.acb", Package() / "data/sound/se/short.awb");
  ASSERT_TRUE(shorts && shorts->Find("se_first") && shorts->Find("se_second")) << "a story asks for the bank";
  EXPECT_TRUE(shorts->Find("se_first")->Open() && shorts->Find("se_second")->Open());
}

TEST_F(ResourcesTest, GoToThePlayersFolderByTheirRecords) {
  Pack();
  std::vector<std::string> copied;
  for (const auto& [name, record] : Records()) {
    if (record.file_type != 60) continue;
    EXPECT_EQ(record.front_remove_flg, 0);
    EXPECT_TRUE(fs::exists(Package() / "data" / name)) << name;
    copied.push_back(name);
  }
  EXPECT_EQ(copied, (std::vector<std::string>{"movie/novel/wave.usm", "sound/bgm/calls.acb", "sound/bgm/calls.awb",
                                              "sound/se/short.acb", "sound/se/short.awb"}));
  EXPECT_TRUE(ReadPacked("buildin/movie/novel/noise.usm").ends_with("noise"));

  const auto before = Records();
  Write("movie/wave.webm", "\x1a\x45\xdf\xa3 WAVE");
  Pack();
  EXPECT_NE(Records().at("movie/novel/wave.usm").version, before.at("movie/novel/wave.usm").version);
  EXPECT_EQ(Records().at("sound/bgm/calls.awb"), before.at("sound/bgm/calls.awb"));
}

TEST_F(ResourcesTest, AreListedForEachStory) {
  Pack();
  const json list = json::parse(ReadPacked("data/resource/sys_version_resource_novel.json")).at("list");
  std::vector<std::string> needs;
  for (const json& need : list) {
    EXPECT_EQ(need.at("novel_id"), 7);
    needs.push_back(need.at("category").dump() + " " + std::string(need.at("storage")) + " " +
                    std::string(need.at("name")));
  }
  EXPECT_EQ(needs, (std::vector<std::string>{"2 sea sky", "1 keeper he", "5 calls calls"}));
}

TEST_F(ResourcesTest, ACardWithoutANumberNeedsNoPictureOfOne) {
  Write("pictures.csv",
        "resource,drawing,part,width\n"
        "image/novel/cover/story_bg_isle.jpg,sea.svg,0 0 20 20,40\n"
        "image/novel/cover/chapter_text_001.png,sea.svg,,40\n");
  const std::string script = "[ip_set name=isle][title_load name=card storage=isle chapter=1 story=";
  Write("stories/scripts/landing.txt", script + "0][scene]");
  EXPECT_EQ(ReasonToRefuse(), "");
  Write("stories/scripts/landing.txt", script + "1][scene]");
  EXPECT_NE(ReasonToRefuse().find("story_text_001.png"), std::string::npos);
}

TEST_F(ResourcesTest, AreMadeAnewWhereTheCacheHasLostThem) {
  Write("art/textures.json", R"({"Sea": {"scale": 1, "files": ["sea.svg"]}})");
  const auto packed = [this] {
    fs::remove_all(Package());
    Pack();
    std::map<std::string, std::string> contents;
    for (const auto& [name, isNew] : Files()) contents[name] = ReadPacked(name);
    return contents;
  };
  const auto whole = packed();
  for (const double share : {0., 0.5, 0.99}) {
    for (const auto& kept : fs::directory_iterator(CacheFolder())) {
      fs::resize_file(kept, static_cast<uintmax_t>(static_cast<double>(kept.file_size()) * share));
    }
    EXPECT_TRUE(packed() == whole) << "cut to " << share;
  }
}

TEST_F(ResourcesTest, StayInTheCacheForAWeekAfterTheirLastUse) {
  const auto kept = [this] {
    std::set<fs::path> files;
    for (const auto& entry : fs::directory_iterator(CacheFolder())) files.insert(entry.path());
    return files;
  };
  const auto makeOld = [&] {
    for (const auto& file : kept()) fs::last_write_time(file, LongAgo() - std::chrono::days(7));
  };
  Pack();
  makeOld();
  const auto before = kept();
  Pack();
  Write("pictures.csv", "resource,drawing,part,width\n");  // another package
  Write("stories/scripts/landing.txt", "[ip_set name=isle][scene]");
  Pack();
  EXPECT_EQ(kept(), before);
  makeOld();
  Pack();
  EXPECT_LT(kept().size(), before.size());
}

TEST_F(ResourcesTest, AreRefusedWithTheirLineWhenTheyBreakARule) {
  const std::string pictures = "resource,drawing,part,width\n", sheets = "sheet,cue,file,loop,volume\n";
  const std::string tone = EncodeOgg(Tone(0.5f), 88200);
  const struct {
    std::string file, text, reason;
  } cases[] = {
      {"pictures.csv", "resource,drawing,width\n",
       "pictures.csv:1: the first line names the columns, and \"part\""},
      {"pictures.csv", pictures + "# a note\na.jpg,sea.svg,,,4\n", "pictures.csv:3: 5 cells for 4 columns"},
      {"pictures.csv", pictures + "a.jpg,lake.svg,,4\n", "pictures.csv:2: there is no drawing"},
      {"pictures.csv", pictures + "a.jpg,sea.svg,20 0 21 20,4\n", "pictures.csv:2: a part is"},
      {"pictures.csv", pictures + "a.jpg,sea.svg,,wide\n",
       "pictures.csv:2: \"width\" is a whole number from 1 to 2048"},
      {"pictures.csv", pictures + "a.gif,sea.svg,,4\n", "pictures.csv:2: a picture's name ends in .jpg or .png"},
      {"pictures.csv", pictures + "../a.png,sea.svg,,4\n", "pictures.csv:2: \"../a.png\" is no name"},
      {"pictures.csv", pictures + "image/novel/background/isle/sea.jpg,sea.svg,,40\n",
       "pictures.csv:2: something shines through"},
      {"pictures.csv", pictures + "a.png,sea.svg,,4\na.png,sea.svg,,8\n",
       "pictures.csv:3: \"a.png\" is made already, by"},
      {"people.csv", "name,figure,layouts\nghost,isle/ghost,\n", "people.csv:2: there is no drawing"},
      {"people.csv", "name,figure,layouts\nkeeper,,\n",
       "people.csv:2: \"asset_bundle/android/personas/\" is no name"},
      {"people.csv", "name,figure,layouts\nkeeper,isle/keeper,ja\n", "people.csv:2: \"layouts\" is yes or empty"},
      {"offsets.csv", "place,x,y,scale\nnovel,0,left,1\n", "offsets.csv:2: \"y\" is a number"},
      {"sound/buses.json", "{\"buses\": {}}", "buses.json: the game looks for"},
      {"sound/sheets.csv", sheets + "bgm/a,call,none.ogg,,\n", "sheets.csv:2: "},
      {"sound/sheets.csv", sheets + "calls,call,call.ogg,,\n", "sheets.csv:2: a sheet is build_system"},
      {"sound/sheets.csv", sheets + "bgm/a,call,call.ogg,,loud\n",
       "sheets.csv:2: \"volume\" is a whole number from 1 to 100"},
      {"sound/sheets.csv", sheets + "bgm/a,call,call.ogg,Yes,\n", "sheets.csv:2: \"loop\" is yes or empty"},
      {"sound/sheets.csv", sheets + "se/a,one,tap.ogg,,\nse/a,two,other/tap.ogg,,\n",
       "sheets.csv:3: \"tap.ogg\" is another recording's name"},
      {"sound/sheets.csv", sheets + "bgm/a,,call.ogg,,\n", "sheets.csv:2: a sound needs a \"cue\""},
      {"sound/sheets.csv", sheets + "bgm/a,call,call.ogg,,\nse/b,call,tap.ogg,,\n",
       "sheets.csv:3: the cue \"call\""},
      {"sound/sheets.csv", sheets + "bgm/a,call,call.ogg,,\nse/a,tap,tap.ogg,,\n", "sheets.csv:3: \"bgm/a\" ends"},
      {"sound/call.ogg", tone + Claiming({.serial = 77}, tone), "holds several recordings"},
      {"sound/call.ogg", EncodeOgg(Tone(0.5f), 4000, 44100, 3), "has 3 channels"},
      {"sound/call.ogg", Claiming({.rate = 4294967295}, tone), "has 4294967295 samples a second"},
      {"movie/wave.webm", "a photograph", "wave.webm: isn't a WebM film"},
      {"stories/stories.csv", "id,file\nseven,landing\n", "stories.csv:2: \"id\" is a whole number"},
      {"stories/stories.csv", "id,file\n7,leaving\n", "stories.csv:2: there is no script"},
      {"stories/scripts/leaving.txt", "[scene]", "stories.csv has no line for this script"},
      {"stories/scripts/landing.txt", "[ip_set name=isle]\n[bg_load name=sky storage=lake][scene]",
       "landing.txt:2: nothing makes"},
      {"stories/scripts/landing.txt",
       "[ip_set name=isle][persona_load name=he storage=keeper]\n[persona_show name=he face=smlie][scene]",
       "landing.txt:2: \"he\" has no face \"smlie\"; there are: Base smile"},
      {"stories/scripts/landing.txt",
       "[ip_set name=isle][persona_load name=he storage=keeper]\n[persona_remove name=he storage=keper][scene]",
       "landing.txt:2: "},
      {"stories/scripts/landing.txt",
       "[ip_set name=isle][persona_load name=he storage=keeper]\n[persona_face name=he type=base][scene]",
       "landing.txt:2: \"he\" has no face \"base\""},
      {"stories/scripts/landing.txt", "[ip_set name=isle][persona_load name=he storage=keper][scene]",
       "landing.txt:1: nothing makes \"asset_bundle/android/personas/isle/keper\": people.csv has no line"},
      {"stories/scripts/landing.txt", "[ip_set name=isle][bgm_play storage=song][scene]",
       "landing.txt:1: sound/sheets.csv has no cue \"song\""},
      {"stories/scripts/landing.txt",
       "[ip_set name=isle][title_load name=card storage=isle chapter=12 story=1][scene]",
       "landing.txt:1: nothing makes \"image/novel/cover/story_bg_isle.jpg\""},
      {"stories/scripts/landing.txt", "[ip_set name=isle][effect_load storage=Rain][scene]",
       "landing.txt:1: there is no layout"},
      {"stories/scripts/landing.txt", "[ip_set name=isle][name_plate val=標 icon=him][scene]",
       "landing.txt:1: tables/m_asset_novel_chara.csv has no \"him\""},
      {"stories/scripts/landing.txt", "[ip_set name=isle][name_plate val=票][scene]",
       "landing.txt:1: tables/m_asset_novel_chara.csv has nobody for \"票\""},
  };
  for (const auto& [file, text, reason] : cases) {
    fs::remove_all(Content());
    WriteContent();
    Write(file, text);
    const std::string given = ReasonToRefuse();
    EXPECT_NE(given.find(reason), std::string::npos) << file << ": " << text << "\ngave: " << given;
  }
}

TEST(Archive, SaysWhyItCantBeWritten) {
  try {
    pack::Archive({{"figure.json", "{}"}, {"figure.json", "{}"}});
    FAIL();
  } catch (const std::runtime_error& fault) {
    EXPECT_STREQ(fault.what(), "an archive can't be written: File already exists");
  }
}

}  // namespace
