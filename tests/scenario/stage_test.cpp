#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "engine/figure/layered_figure.h"
#include "engine/platform/view.h"
#include "engine/scene/camera.h"
#include "engine/scene/input.h"
#include "engine/scene/stack.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "scenario/novel_app.h"
#include "scenario/stage/background.h"
#include "scenario/stage/persona.h"
#include "scenario/state/novel_save.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/shipped_package.h"
#include "tests/support/temporary_folder.h"

using namespace Zeph;
using namespace Zeph::Novel;
namespace fs = std::filesystem;

namespace {

/// The player's part: pages, questions and the end wait for somebody.
struct Reader : Component, Performer {
  void Perform(const Delivery& tag) override {
    if (tag->Is("p") || tag->Is("scene") || tag->Is("dialog_show")) tag.Claim();
    if (tag->Is("skip_stop") || tag->Is("dialog_load")) tag.ReadNext();
  }
};

/// A whole stage with two people, a place and a still to call.
class StageTest : public DrawnApp {
 protected:
  explicit StageTest(const fs::path& package = ShippedPackage()) : DrawnApp(package) { Stage(); }

  void Stage() {
    page = &root.AddChild("Page");
    app.templates.Instantiate("novel/Stage", page.Get());
    page->AddChild().Add<Reader>();
    novel = &page->AddChild("App").Add<NovelApp>();
    novel->novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
  }
  void Begin(const std::string& tags) {
    novel->SetText(
        "[ip_set name=lighthouse][persona_load name=he storage=toki][persona_load name=she storage=shirube]"
        "[bg_load name=room storage=lamp_room][still_load name=boat storage=102002][p]" +
        tags + "[skip_stop][p][scene]");
    for (int i = 0; i < 90 && !IsAt("p"); ++i) Frames(1);
    ASSERT_TRUE(IsAt("p"));
  }
  bool IsAt(const char* tag) { return novel->GetReading()->CurrentTag().Is(tag); }
  /// Turns the page and waits for the next one, or skips to it.
  void GoOn(bool reads) {
    reads ? void(novel->GetReading()->ReadOnFrom("p")) : novel->GetReading()->Skip(false, {});
    Frames(2);
    for (int i = 0; i < 300 && !IsAt("p"); ++i) Frames(1);
    EXPECT_TRUE(IsAt("p"));
  }
  Node* Find(const std::string& name) { return page->FindBelow(name); }

  /// "-160 0 500 x1, 0.3 smile": place and size, then how bright and opaque it is, and the face.
  std::string Look(const std::string& name) {
    Node* node = Find(name);
    if (!node) return "gone";
    const Vec3 at = node->Position();
    const auto* picture = node->GetFirstBelow<Graphic>();
    const auto* figure = node->GetFirstBelow<LayeredFigure>();
    char text[99];
    std::snprintf(text, sizeof text, "%.0f %.0f %.0f x%g, %g", at.x, at.y, at.z, node->Scale().x,
                  picture->GetColor().r);
    std::string look = text;
    if (picture->GetColor().a != 1) look += " faded";
    return figure ? look + " " + figure->Face() : look;
  }

  Ref<Node> page;
  Ref<NovelApp> novel;
};

/// As long as it stands there, the story waits on its page.
TEST_F(StageTest, ADevelopersPanelShowsSomebodyAndHisFaces) {
  Begin("");
  const TagRef waiting = novel->GetReading()->Store.GetState().History->back();
  Ref<Node> made = &page->Adopt(app.templates.Make("devtools/PersonaPanel", {{"who", "hetoki"}}));
  Run(1);
  EXPECT_EQ(Look("hetoki"), "0 0 500 x1, 1 Base");
  made->GetBelow<Button>().at(2)->clicked.Emit();
  Run(1);
  EXPECT_EQ(Look("hetoki"), "0 0 500 x1, 1 down");
  EXPECT_TRUE(IsAt("p"));
  EXPECT_EQ(novel->GetReading()->Store.GetState().History->back(), waiting);
  made->Destroy();
  Run(1);
  EXPECT_EQ(Look("hetoki"), "gone");
  GoOn(true);
}

struct Moment {
  const char* tags;
  const char* who;
  const char* look;
};

class StageTags : public StageTest, public testing::WithParamInterface<Moment> {};

/// What lasts is the same whether one has read, or skipped.
TEST_P(StageTags, EndInTheSamePicture) {
  const auto& [tags, who, look] = GetParam();
  for (const bool reads : {true, false}) {
    SCOPED_TRACE(std::string(reads ? "read: " : "skipped: ") + tags);
    Begin(tags);
    GoOn(reads);
    Run(1.2);  // whatever the story didn't wait for
    EXPECT_EQ(Look(who), look);
    page->Destroy();
    Frames(1);
    Stage();
  }
}

INSTANTIATE_TEST_SUITE_P(
    People, StageTags,
    testing::Values(
        Moment{"", "hetoki", "0 0 -2000 x1, 1 Base"},
        Moment{"[persona_show name=he face=smile pos=left active=true]", "hetoki", "-160 0 500 x1, 1 smile"},
        Moment{"[persona_show name=he,she pos=right active=false time=0]", "sheshirube", "160 0 1500 x1, 0.3 Base"},
        Moment{"[persona_show name=he pos=left,back offsetx=0.1 offsety=0.5 next=0]", "hetoki",
               "-150 50 1500 x1, 1 Base"},
        Moment{"[persona_show name=he,she active=true][persona_active name=he,she on=she off=he]", "hetoki",
               "0 0 1500 x1, 0.3 Base"},
        Moment{"[persona_show name=he,she active=true][persona_active name=he,she on=she off=he type=1]",
               "sheshirube", "0 0 1500 x1, 1 Base"},
        Moment{"[persona_show name=he,she active=false][persona_active name=he,she on=he]", "hetoki",
               "0 0 1500 x1, 0.3 Base"},
        Moment{"[persona_show name=he][persona_off name=he type=1]", "hetoki", "0 0 500 x1, 0.3 Base"},
        Moment{"[persona_show name=he][persona_off name=he type=1][fade_in target=he]", "hetoki",
               "0 0 1500 x1, 0.3 Base"},
        Moment{"[persona_show name=he active=false][persona_on name=he]", "hetoki", "0 0 500 x1, 1 Base"},
        Moment{"[persona_show name=he active=false][persona_pos name=he pos=front]", "hetoki",
               "0 0 500 x1, 0.3 Base"},
        Moment{
            "[persona_show name=he pos=left][persona_move name=he pos=right next=0][persona_face name=he type=sad]",
            "hetoki", "160 0 500 x1, 1 sad"},
        Moment{"[persona_show_move name=he pos=left face=angry active=false]", "hetoki",
               "-160 0 1500 x1, 0.3 angry"},
        Moment{"[persona_show name=he][persona_face name=he type=sad frame=9][persona_face name=he type=smile]",
               "hetoki", "0 0 500 x1, 1 smile"},
        // He goes as he is seen, and what is said of him meanwhile holds when he comes back.
        Moment{"[persona_show name=he scale=1.2][persona_hide name=he time=900 next=0]", "hetoki",
               "0 0 -2000 x1, 1 Base"},
        Moment{"[persona_show name=he][persona_hide name=he time=900 next=0][persona_pos name=he pos=left]",
               "hetoki", "-160 0 -2000 x1, 1 Base"},
        Moment{
            "[persona_show name=he][persona_hide name=he time=900 next=0][persona_show name=he pos=right time=100]",
            "hetoki", "160 0 500 x1, 1 Base"},
        Moment{"[persona_show name=he pos=right][persona_hide_move name=he pos=left][persona_show name=he]",
               "hetoki", "160 0 500 x1, 1 Base"},
        Moment{"[persona_show name=he,she][fade_out target=he,messageframe]", "hetoki", "0 0 -2000 x1, 1 Base"},
        Moment{"[persona_show name=he][fade_out target=he next=0][fade_in target=he]", "hetoki",
               "0 0 500 x1, 1 Base"},
        Moment{"[persona_show name=he pos=left][persona_mod name=he storage=Toki-Winter face=smile]",
               "hetoki-winter", "-160 0 500 x1, 1 smile"},
        Moment{"[persona_show name=he][persona_remove name=he storage=toki]", "hetoki", "gone"},
        Moment{"[persona_load name=h storage=shirube]", "hetoki", "0 0 -2000 x1, 1 Base"},  // that is somebody else
        Moment{"[persona_show name=he pos=left][persona_load name=he storage=toki]", "hetoki",
               "-160 0 500 x1, 1 Base"},
        Moment{"[persona_show name=he][persona_pos name=he pos=left offsety=0.5]", "hetoki",
               "-160 50 500 x1, 1 Base"},
        Moment{"[persona_show name=he][persona_pos name=he pos=left offsety=0.5 scale=1]", "hetoki",
               "-160 0 500 x1, 1 Base"}));

INSTANTIATE_TEST_SUITE_P(
    Places, StageTags,
    testing::Values(
        Moment{"", "room", "0 0 -2000 x1, 1"}, Moment{"[bg_show name=room]", "room", "0 0 2000 x1, 1"},
        // Its middle stays in the middle: 1216 points of a place are 122 more than before.
        Moment{"[bg_show name=room scale=1.2 x=0.4 y=0.1 z=2]", "room", "40 -112 2000 x1.2, 1"},
        Moment{"[bg_show name=room scale=1.2 y=0.1][bg_move name=room x=-0.4 next=0]", "room",
               "-40 -112 2000 x1.2, 1"},
        Moment{"[still_show name=boat z=1][still_move name=boat x=0.2 y=0.3 time=0]", "boat", "20 30 2000 x1, 1"},
        Moment{"[title_show name=room time=0][title_hide name=room]", "room", "0 0 -2000 x1, 1"},
        Moment{"[bg_show name=room z=1][fade_out target=bedroom,he][fade_in target=room]", "room",
               "0 0 2000 x1, 1"},
        Moment{"[bg_show name=room scale=1.2 x=0.4 z=1][fade_out target=room][fade_in target=room x=-0.4]", "room",
               "-40 0 2000 x1, 1"},
        Moment{"[bg_show name=room][bg_remove name=room]", "room", "gone"}));

TEST_F(StageTest, TheHigherPlaceLiesInFrontAndPeopleBeforeAll) {
  const auto order = [this] {
    std::string names;
    for (const StackEntry& entry : Stack::Build(app.scenes, app.view.Bounds())) {
      for (const char* name : {"room", "boat", "hetoki"}) {
        if (Find(name)->GetFirstBelow<Graphic>() == entry.graphic.Get()) names += std::string(name) + " ";
      }
    }
    return names;
  };
  Begin("[persona_show name=he][bg_show name=room][still_show name=boat][p][bg_show name=room z=9]");
  GoOn(true);
  EXPECT_EQ(order(), "room boat hetoki ") << "what was loaded later";
  GoOn(true);
  EXPECT_EQ(order(), "boat room hetoki ");
}

TEST_F(StageTest, BehindAllPlacesIsAlwaysTheSameBlack) {
  Begin("[base_color color=#000000][p][base_color]");
  const auto black = [this] { return Draw(), At(320, 500); };
  const std::string before = black();
  GoOn(true);
  GoOn(true);
  EXPECT_EQ(black(), before);
}

TEST_F(StageTest, AStillChangesIntoItsVariants) {
  Begin("[still_show name=boat][p][still_load name=boat storage=102002 type=3]");
  for (const char* variant : {"1", "3"}) {
    GoOn(true);
    const auto drawn =
        UtilFile::Instance().LoadCacheSpriteFile(std::string("image/still/102002/") + variant + ".jpg", true);
    EXPECT_EQ(Find("boat")->GetFirstBelow<Backdrop>()->GetSprite(), drawn) << variant;
  }
}

TEST_F(StageTest, AnUprightStillIsAsWideAsTheScreenHoweverFinelyItIsDrawn) {
  Begin("[still_show name=boat]");
  const Vec2 size = Find("boat")->FindBelow("Picture")->Size();
  EXPECT_FLOAT_EQ(size.x, 640);
  EXPECT_NEAR(size.y, 1136, 0.5);
}

TEST_F(StageTest, WhatIsMissingHoldsNobodyUp) {
  Begin(
      "[bg_load name=sky storage=nowhere][bg_show name=sky][persona_load name=nobody storage=nobody]"
      "[persona_show name=nobody pos=left][persona_show name=he][persona_remove name=he storage=shirube]"
      "[persona_mod name=he storage=naked]");
  const auto clothes = Find("hetoki")->GetFirstBelow<LayeredFigure>()->Parts();
  GoOn(true);
  EXPECT_EQ(TakeLog().size(), 4u);
  ASSERT_TRUE(Find("henaked")) << "somebody else was sent away";
  EXPECT_FALSE(Find("nobodynobody")->GetFirstBelow<LayeredFigure>()->Parts());
  EXPECT_EQ(Find("henaked")->GetFirstBelow<LayeredFigure>()->Parts(), clothes);
}

/// Both are equally dark when they change places.
TEST_F(StageTest, WhoSpeaksStepsForwardInHalfLight) {
  Begin(
      "[persona_show name=he,she active=true][persona_active name=he,she on=she off=he][p]"
      "[persona_active name=he,she on=he off=she]");
  GoOn(true);
  Run(0.5);
  novel->GetReading()->ReadOnFrom("p");
  const Node &he = *Find("hetoki"), &she = *Find("sheshirube");
  const auto light = [](const Node& person) { return person.GetFirstBelow<Graphic>()->GetColor().r; };
  for (int frame = 0; frame < 30; ++frame) {
    Frames(1, 1. / 60);
    const float ahead = he.Position().z < she.Position().z ? light(he) - light(she) : light(she) - light(he);
    EXPECT_GT(ahead, -0.15) << "in frame " << frame;
  }
  EXPECT_LT(he.Position().z, she.Position().z);
}

TEST_F(StageTest, ClosedEyesStayClosedWhileHeLeaves) {
  Begin("[persona_show name=he blink=0][persona_hide name=he time=900 next=0][p][persona_show name=he]");
  GoOn(true);
  const auto& figure = *Find("hetoki")->GetFirstBelow<LayeredFigure>();
  Run(0.7);
  EXPECT_EQ(figure.GetLids(), LayeredFigure::Lids::Closed);
  Run(0.3);
  GoOn(true);
  EXPECT_EQ(figure.GetLids(), LayeredFigure::Lids::Open) << "that is forgotten when he comes back";
}

/// The rest of the tag is there at once, and nobody waits for either.
TEST_F(StageTest, AFrameDelaysOnlyTheMoveOrTheFace) {
  const struct {
    const char *tag, *atOnce, *later;
  } cases[] = {
      {"[persona_face name=he type=sad blink=0 frame=9]", "0 0 500 x1, 1 Base closed", "0 0 500 x1, 1 sad closed"},
      {"[persona_show_move name=he pos=left face=sad time=0 frame=9]", "0 0 500 x1, 1 sad", "-160 0 500 x1, 1 sad"},
      {"[persona_move name=he pos=left blink=0 time=0 frame=9]", "0 0 500 x1, 1 Base closed",
       "-160 0 500 x1, 1 Base closed"},
      {"[persona_pos name=he pos=left active=false frame=9]", "0 0 500 x1, 1 Base", "-160 0 1500 x1, 0.3 Base"},
      {"[persona_mod name=he storage=toki-winter pos=left frame=9]", "0 0 500 x1, 1 Base", "-160 0 500 x1, 1 Base"},
  };
  for (const auto& [tag, atOnce, later] : cases) {
    SCOPED_TRACE(tag);
    Begin("[persona_show name=he time=0][p]" + std::string(tag));
    GoOn(true);
    novel->GetReading()->ReadOnFrom("p");
    Frames(2, 1. / 240);
    for (int i = 0; i < 20 && !IsAt("p"); ++i) Frames(1, 1. / 240);
    ASSERT_TRUE(IsAt("p"));
    const auto look = [this] {
      const Node* he = page->FindBelow("NovelSprite")->Children().at(1).get();
      const bool isClosed = he->GetFirstBelow<LayeredFigure>()->GetLids() == LayeredFigure::Lids::Closed;
      return Look(he->name) + (isClosed ? " closed" : "");
    };
    EXPECT_EQ(look(), atOnce);
    Run(0.5);
    EXPECT_EQ(look(), later);
    page->Destroy();
    Frames(1);
    Stage();
  }
}

TEST_F(StageTest, WhoHasGoneOnAtHisBookmarkReadsPastAnotherTitle) {
  NovelSave::Instance().DeleteData(false, "");  // he stands at its beginning, whatever another test has left
  novel->novelShareDataArgs->isResume = true;
  Begin("[ip_set name=lighthouse][bg_show name=room]");
  GoOn(true);
  EXPECT_EQ(Look("room"), "0 0 2000 x1, 1");
}

TEST_F(StageTest, WhatIsThereAlreadyCostsAFrame) {
  Begin(
      "[bg_load name=room storage=lamp_room][persona_mod name=he storage=toki][bg_load name=again "
      "storage=lamp_room]");
  novel->GetReading()->ReadOnFrom("p");
  Frames(1);
  const char* expected[] = {"bg_load", "persona_mod", "bg_load", "skip_stop"};
  for (const char* tag : expected) {
    EXPECT_EQ(novel->GetReading()->CurrentTag().Name, tag);
    Frames(1);
  }
}

TEST_F(StageTest, NobodySeesTheEndOfAPlace) {
  Begin("[bg_show name=room time=0][p][shake_on name=room val=1 time=900][shake_on name=camera val=1 time=900]");
  GoOn(true);
  novel->GetReading()->ReadOnFrom("p");
  const Node& picture = *Find("room")->GetFirstBelow<Backdrop>()->node;
  float mostTurned = 0;
  for (int frame = 0; frame < 60; ++frame) {
    Frames(1);
    mostTurned = std::max(mostTurned, std::abs(picture.Rotation().z));
    Draw();
    for (const int x : {0, 319, 639}) {
      ASSERT_NE(At(x, 0), Ground()) << frame;
      ASSERT_NE(At(x, 1135), Ground()) << frame;
    }
  }
  EXPECT_GT(mostTurned, 3);
}

TEST_F(StageTest, ShakesTheWayItIsTold) {
  const std::pair<const char*, std::set<std::string>> cases[] = {
      {"name=room", {"aside", "up", "down", "turned"}},
      {"name=room type=1", {"up", "down"}},
      {"name=room type=2", {"aside"}},
      {"name=he", {"aside", "down", "turned"}},  // who stands on the floor never leaves it
      {"name=he type=1", {"down"}},
      {"name=he type=2", {"aside"}},
      {"name=camera type=1", {"up", "down"}}};
  std::string tags = "[bg_show name=room time=0][persona_show name=he time=0]";
  for (const auto& [how, ways] : cases) tags += "[p][shake_on val=0.5 time=600 " + std::string(how) + "]";
  Begin(tags);
  GoOn(true);
  for (const auto& [how, ways] : cases) {
    const bool isPerson = std::string(how).starts_with("name=he");
    const bool isCamera = std::string(how).starts_with("name=camera");
    const Node& picture = isCamera ? *page->GetFirstBelow<Camera>(true)->node
                                   : *Find(isPerson ? "hetoki" : "room")->GetFirstBelow<Graphic>()->node;
    const Vec3 home = picture.Position();
    std::set<std::string> seen;
    float farthest = 0;
    novel->GetReading()->ReadOnFrom("p");
    for (int frame = 0; frame < 18; ++frame) {
      Frames(1);
      if (picture.Position().x != home.x) seen.insert("aside");
      if (picture.Position().y > home.y) seen.insert("up");
      if (picture.Position().y < home.y) seen.insert("down");
      if (picture.Rotation().z != 0) seen.insert("turned");
      const Vec3 way = picture.Position() - home;
      farthest = std::max(farthest, std::hypot(way.x, way.y));
    }
    EXPECT_EQ(seen, ways) << how;
    EXPECT_GT(farthest, 5) << how;
    EXPECT_LT(farthest, 51) << how;
    EXPECT_FALSE(IsAt("p")) << "the story waits for it";
    Run(0.3);
    EXPECT_TRUE(IsAt("p"));
    EXPECT_EQ(picture.Position(), home) << how;
  }
}

/// How far to the left and to the right one sees it on its way.
TEST_F(StageTest, ComesAndGoesOnTheSideThatItIsTold) {
  const struct {
    const char *tag, *who;
    float left, right;
  } cases[] = {{"[persona_show_move name=he pos=left]", "hetoki", -860, -160},
               {"[persona_hide_move name=he]", "hetoki", -700, -160},
               {"[persona_show_move name=he pos=right]", "hetoki", 160, 860},
               {"[persona_hide_move name=he pos=right]", "hetoki", 160, 700},
               {"[cutin_show name=clock]", "clock", 0, 300},
               {"[cutin_hide name=clock]", "clock", -300, 0}};
  std::string tags = "[cutin_load name=clock storage=stopped_clock]";
  for (const auto& each : cases) tags += std::string("[p]") + each.tag;
  Begin(tags);
  GoOn(true);
  for (const auto& [tag, who, left, right] : cases) {
    float leftmost = 9999, rightmost = -9999;
    novel->GetReading()->ReadOnFrom("p");
    Frames(2, 1. / 240);
    for (; !IsAt("p"); Frames(1, 1. / 240)) {
      leftmost = std::min(leftmost, Find(who)->Position().x);
      rightmost = std::max(rightmost, Find(who)->Position().x);
    }
    EXPECT_NEAR(leftmost, left, 9) << tag;
    EXPECT_NEAR(rightmost, right, 9) << tag;
  }
}

/// Drawings end at the knees. Nearer people go on below the screen's edge, and don't fade.
TEST_F(StageTest, WhoStandsFarAwayFadesWhereHisDrawingEnds) {
  const auto light = [&](int y) {
    const auto color = std::stol(At(265, y), nullptr, 16);
    return (color >> 16) + (color >> 8 & 255) + (color & 255);
  };
  Begin("[persona_show name=he scale=0.65 time=0][p][persona_pos name=he scale=0.8]");
  GoOn(true);
  Draw();
  const long clothes = light(820), ground = light(1100);
  EXPECT_GT(clothes, ground + 60);
  EXPECT_LT(light(992), ground + 6);
  GoOn(true);
  Draw();
  EXPECT_GT(light(1134), ground + 60);
}

/// A game whose people stand elsewhere in stories.
class MovedStageTest : public TemporaryFolder, public StageTest {
 protected:
  MovedStageTest() : StageTest(LinkShippedPackage(path)) {
    Place("toki", R"({"novel":{"offsetX":"0.5","offsetY":"1","scale":"0.8"}})");
    Place("toki-winter", R"({"novel":{"offsetX":"-0.5","offsetY":"1","scale":"0.6"}})");
  }
  static void Place(const std::string& clothes, const char* where) {
    const std::string name = "data/personas/lighthouse/" + clothes;
    const fs::path file = UtilFile::LocalCachePath() + ResourceDataPack::Instance().GetResourcesFileName(name);
    fs::remove(file);
    std::ofstream(file) << UtilSecurity::EncryptionString(where);
  }
};

TEST_F(MovedStageTest, PeopleStandWhereTheirPlacesSay) {
  Begin("[persona_show name=he scale=2][p][persona_mod name=he storage=toki-winter]");
  GoOn(true);
  const auto& figure = *Find("hetoki")->GetFirstBelow<LayeredFigure>();
  const Vec3 foot = figure.node->WorldPosition();
  EXPECT_FLOAT_EQ(foot.x, 100);
  const float height = figure.Parts()->origin.y - figure.Parts()->body.bottom;
  EXPECT_NEAR(foot.y + 2 * 0.8f * height, Find("hetoki")->Parent()->WorldPosition().y + 100 + 0.8f * height, 1)
      << "his head stays where it is while he comes nearer";
  GoOn(true);
  EXPECT_FLOAT_EQ(figure.node->WorldPosition().x, -100) << "new clothes have their own place";
  EXPECT_FLOAT_EQ(figure.node->WorldMatrix().m[1][1], 1.6f) << "but he keeps his size";
}

/// A game whose title card is damaged.
class DamagedCard : public TemporaryFolder, public StageTest, public testing::WithParamInterface<const char*> {
 protected:
  DamagedCard() : StageTest(LinkShippedPackage(path, {card})) { std::ofstream(path / card) << GetParam(); }
  static constexpr const char* card = "layouts/novel/TitleCover.xml";
};

TEST_P(DamagedCard, HoldsNobodyAndLeavesNoSheetThatTakesTheTaps) {
  app.templates.Instantiate("novel/Titles", page.Get());
  Begin("[title_load name=it storage=toki chapter=1 story=1][title_show name=it][title_hide name=it]");
  GoOn(true);
  EXPECT_FALSE(app.input.Hit({0, 0}));
  EXPECT_FALSE(TakeLog().empty());
}

INSTANTIATE_TEST_SUITE_P(Cards, DamagedCard,
                         testing::Values("", "<node", "<node><image touch='true'/></node>",
                                         "<node is='TitleCover'><image name='bg' touch='true'/></node>"));

/// Also while things move, and whatever comes later.
TEST_F(StageTest, LooksAsIfItHadBegunInTheWindowThatItHasNow) {
  const char* tags =
      "[bg_show name=room scale=1.2 time=0][persona_show name=she pos=left time=0][zoom ratio=1.4 x=0.3 y=1 next=0]"
      "[persona_show_move name=he pos=right time=900 next=0]";
  const auto play = [&](int before, int after, double later) {
    app.view.SetWindow(640, before);
    page->Destroy();
    Stage();
    page->FillParent();
    Begin(tags);
    novel->GetReading()->ReadOnFrom("p");
    Run(0.4);
    Offscreen window(app, 640, after);
    Run(later);
    window.Draw();
    return window.Read();
  };
  for (const auto& [before, after] : {std::pair(1136, 1422), std::pair(1422, 1136)}) {
    for (const double later : {0.04, 1.5}) {
      EXPECT_TRUE(play(before, after, later) == play(after, after, later)) << after << " after " << later;
    }
  }
}

TEST_F(StageTest, HasPixelsOfWhatIsSeenOrComesOnTheNextPage) {
  app.draw = [this] { Draw(); };
  Begin(
      "[bg_show name=room time=0][p][bg_hide name=room time=0][still_show name=boat time=0]"
      "[dialog_load target=*a][dialog_load target=*b][dialog_show][target name=*a][persona_show name=he][p]"
      "[target name=*b][persona_show name=she]");
  for (const char* expected : {"room ", "room boat hetoki sheshirube ", "boat hetoki sheshirube "}) {
    std::string unpacked;
    for (const char* name : {"room", "boat", "hetoki", "sheshirube"}) {
      if (Find(name)->Get<Standee>()->GetTexture()->IsHeld()) unpacked += name + std::string(" ");
    }
    EXPECT_EQ(unpacked, expected);
    novel->GetReading()->ReadOnFrom("p");
    Frames(20);
  }
  EXPECT_TRUE(IsAt("dialog_show"));
}

}  // namespace
