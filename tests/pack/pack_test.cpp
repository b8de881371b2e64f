#include "pack/pack.h"

#include "engine/store/json.h"
#include "pack/picture.h"
#include "tests/pack/packed_content.h"

namespace {

namespace fs = std::filesystem;
using nlohmann::json;

constexpr uint32_t RED = 0xffff0000, BLUE = 0xff0000ff,
                   GLASS = 0x80008000;  // alpha first, multiplied into the colours

/// Content with two parts in one atlas, a picture of its own, and a layout.
class PackTest : public PackedContent {
 protected:
  PackTest() { WriteContent(); }

  void WriteContent() const {
    Write("style.xml", "<style/>");
    Write("layouts/Home/Home.xml", "<page>\n  <label text='home'/>\n</page>");
    Write("pages/terms.txt", "<img src=\"sea\"/>");
    Write("art/textures.json",
          R"({"Images/Atlas": {"scale": 2, "files": ["parts/*.svg"], "names": {"banner_01": "flag"}},
                                   "Images/Place/*": {"scale": 0.5, "files": ["sea.svg"]}})");
    Write("art/interface/parts.json",
          R"({"flag": {"body": [6, 4], "bleed": [1, 2, 3, 4], "slices": [2, 0, 2, 0]}})");
    Write("art/parts/flag.svg",
          Svg(10, 10, "<path fill='red' d='M0 0h5v10h-5z'/><path fill='blue' d='M5 0h5v10h-5z'/>"));
    Write("art/parts/pane.svg", Svg(7, 3, "<path fill='#00ff00' fill-opacity='.5' d='M0 0h7v3h-7z'/>"));
    Write("art/sea.svg", Svg(40, 20, "<path fill='blue' d='M0 0h40v20h-40z'/>"));
  }

  json Sprites() const { return json::parse(pack::ReadFile(Package() / "sprites.json")); }
};

/// A texture's pixels by place.
class Pixels {
 public:
  explicit Pixels(const fs::path& file) : picture(pack::ReadStored(pack::ReadFile(file))) {}

  uint32_t At(int x, int y) const {
    const auto* line =
        cairo_image_surface_get_data(picture.get()) + y * cairo_image_surface_get_stride(picture.get());
    return reinterpret_cast<const uint32_t*>(line)[x];
  }

 private:
  pack::Picture picture;
};

TEST_F(PackTest, PutsEveryPixelWhereTheListSays) {
  Pack();
  const json flag = Sprites().at("flag"), pane = Sprites().at("pane");
  EXPECT_EQ(flag.at("path"), "Images/Atlas");
  EXPECT_EQ(flag.at("scale"), 2);
  EXPECT_EQ(flag.at("body"), json({6, 4}));
  EXPECT_EQ(flag.at("bleed"), json({1, 2, 3, 4}));
  EXPECT_EQ(flag.at("slices"), json({2, 0, 2, 0}));
  EXPECT_EQ(Sprites().at("banner_01"), flag);
  EXPECT_EQ(pane.at("body"), json({7, 3})) << "what no part describes is all body";
  EXPECT_EQ(pane.at("bleed"), json({0, 0, 0, 0}));

  const Pixels atlas(Package() / flag.at("texture"));
  const int x = flag.at("rect")[0], y = flag.at("rect")[1];
  EXPECT_EQ(flag.at("rect"), json({x, y, 20, 20}));
  for (int down = -2; down < 22; ++down) {
    for (int right = -2; right < 22;
         ++right) {  // two more on each side, so that filtering finds the same colour there
      ASSERT_EQ(atlas.At(x + right, y + down), right < 10 ? RED : BLUE) << right << ", " << down;
    }
  }
  const int paneX = pane.at("rect")[0], paneY = pane.at("rect")[1];
  EXPECT_EQ(atlas.At(paneX, paneY), GLASS);
  EXPECT_EQ(atlas.At(paneX + 13, paneY + 5), GLASS);
}

TEST_F(PackTest, GivesEachFileOfAStarredPathItsOwnTexture) {
  Pack();
  const json sea = Sprites().at("sea");
  EXPECT_EQ(sea.at("path"), "Images/Place/sea");
  EXPECT_EQ(sea.at("rect"), json({0, 0, 20, 10}));
  EXPECT_EQ(sea.at("body"), json({40, 20}));
  EXPECT_EQ(Pixels(Package() / sea.at("texture")).At(19, 9), BLUE);
}

TEST_F(PackTest, WritesAgainOnlyWhatChanged) {
  Pack();
  MakeOld();
  const auto before = Files();
  Pack();
  EXPECT_EQ(Files(), before);

  const std::string atlas = Sprites().at("flag").at("texture"), sea = Sprites().at("sea").at("texture");
  Write("art/parts/pane.svg", Svg(7, 3, "<path fill='red' d='M0 0h7v3h-7z'/>"));
  fs::remove_all(Content() / "layouts/Home");
  Write("layouts/Menu.xml", "<page/>");
  Pack();
  const std::string newAtlas = Sprites().at("flag").at("texture");
  EXPECT_NE(newAtlas, atlas);
  EXPECT_EQ(Files(), (std::map<std::string, bool>{{"data/resource/sys_resource_version_master.bin", false},
                                                  {"data/resource/sys_version_resource_novel.json", false},
                                                  {newAtlas, true},
                                                  {sea, false},
                                                  {"layouts/Menu.xml", true},
                                                  {"pages/terms.txt", false},
                                                  {"sprites.json", true},
                                                  {"style.xml", false}}));
  EXPECT_FALSE(fs::exists(Package() / "layouts/Home"));
}

TEST_F(PackTest, RefusesWhatBreaksARuleAndLeavesThePackage) {
  const struct {
    std::string file, text, reason;
  } cases[] = {
      {"layouts/Home/Home.xml", "<page>\n  <label>\n</page>", "Home.xml:3: Start-end tags mismatch"},
      {"layouts/Home/Home.xml", "<page>\n  <label at='1' at='2'/></page>", "Home.xml:2: attribute at stands twice"},
      {"layouts/Home/Home.xml", "<page/>\n<page/>", "Home.xml:2: a file has one outermost element"},
      {"layouts/Home/Home.xml", "<page>\n  <label at='tpo 0 20'/></page>", "Home.xml:2: at=\"tpo 0 20\""},
      {"layouts/Home/Home.xml", "<page>\n  <label size='592'/></page>", "Home.xml:2: size=\"592\""},
      {"layouts/Home/Home.xml", "<use template='home/hut'/>", "Home.xml:1: there is no layout \"home/hut\""},
      {"layouts/Home/Home.xml", "<use template='home/HOME'/>", "Home.xml:1: the layout would lie within itself"},
      {"layouts/Home/Home.xml", "<page>\n  <image sprite='sun'/></page>",
       "Home.xml:2: art/textures.json has no picture \"sun\""},
      {"style.xml", "<style>\n  <button name='a' snik='2'/></style>", "style.xml:2: no <button> reads \"snik\""},
      {"style.xml", "<style><buton name='a'/></style>", "style.xml:1: nothing wears a style <buton>"},
      {"pages/faq.txt", "# 問い\n\n<img src=\"sun\"/>", "faq.txt:3: art/textures.json has no picture \"sun\""},
      {"pages/faq.txt", "<img src=sea>", "faq.txt:1: art/textures.json has no picture \"\"; one is written <img"},
      {"art/textures.json", "{\n\"A\": ", "parse error at line 2"},
      {"art/textures.json", R"({"A": {"files": ["sea.svg"]}})", "\"A\": an entry needs a \"scale\""},
      {"art/textures.json", R"({"A": {"scale": 1, "files": ["sun.svg"]}})", "\"A\": \"sun.svg\" names no drawing"},
      {"art/textures.json", R"({"A": {"scale": 60, "files": ["sea.svg"]}})", "sea.svg is 2400 x 1200 pixels"},
      {"art/textures.json", R"({"A": {"scale": 1, "files": ["sea.svg"], "names": {"bay": "sun"}}})",
       "\"A\": \"bay\" would be \"sun\""},
      {"art/textures.json", R"({"A": {"scale": 1, "files": ["sea.svg"], "names": {"sea": "sea"}}})",
       "\"sea\" would be a second picture \"sea\""},
      {"art/parts/wide.svg", Svg(1015, 1015, ""), "\"Images/Atlas\": these files need more than one texture"},
      {"art/parts/sea.svg", Svg(1, 1, ""),
       "\"sea.svg\" would be a second picture \"sea\" beside \"parts/sea.svg\""},
      {"art/parts/flag.svg", "<svg width='10' height='10'", "flag.svg:1: "},
      {"art/parts/flag.svg", "<sheet width='10' height='10'/>", "flag.svg: can't be drawn: "},
      {"art/parts/flag.svg", "<svg width='100%' height='10'/>", "flag.svg: a drawing says its width and height"},
      {"art/parts/flag.svg", Svg(12, 10, ""), "\"flag\": body and bleed make 10 x 10, but the drawing is 12 x 10"},
  };
  Pack();
  MakeOld();
  const auto before = Files();
  for (const auto& [file, text, reason] : cases) {
    fs::remove_all(Content());
    WriteContent();
    Write("style.xml", "<style>new</style>");
    Write(file, text);
    const std::string given = ReasonToRefuse();
    EXPECT_NE(given.find(reason), std::string::npos) << file << ": " << text << "\ngave: " << given;
    EXPECT_EQ(Files(), before);
  }
}

TEST_F(PackTest, LeavesAFolderAloneThatHoldsSomethingElse) {
  pack::WriteWhole(Package() / "letters.txt", "dear reader");
  EXPECT_THROW(Pack(), pack::Refusal);
  EXPECT_EQ(pack::ReadFile(Package() / "letters.txt"), "dear reader");
}

}  // namespace
