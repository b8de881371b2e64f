/*
 * Builds a figure from plain coloured pictures and checks that story tags and a developer's panel
 * can direct it. A script runs in NovelApp until a "p" tag, which the Reader claims, so the page
 * stands still while the test draws it and reads two pixels. ReadOnFrom("p") then lets the script
 * go on to the next page. The eyes are a separate picture with three states, which blink by
 * themselves unless a tag holds them.
 */
#include "unplayed/scenario/older_figure.h"

#include "engine/figure/layered_figure.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "scenario/novel_app.h"
#include "scenario/stage/persona.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/shipped_package.h"
#include "unplayed/scenario/persona_eyes.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// The player's part: pages wait for somebody.
struct Reader : Component, Performer {
  // Claiming the tag is what halts the script; without it all pages would run through before the
  // first look.
  void Perform(const Delivery& tag) override {
    if (tag->Is("p")) tag.Claim();
  }
};

SpriteRef Paint(uint8_t r, uint8_t g, uint8_t b) {
  return WholeSprite(Texture::FromPixels(1, 1, Texture::Format::Color, {r, g, b, 255}));
}

/// Red, and green when he smiles, with a white bar for the open eyes. He fills the lower half of the screen.
class OlderFigureTest : public DrawnApp {
 protected:
  // The parts are put together from the outside in: the stage, the persona, then the pictures
  // below its layered figure. OlderFigure comes last, when Base, smile and Eyes already stand
  // below it.
  OlderFigureTest() : DrawnApp(ShippedPackage()) {
    Node& page = root.AddChild("Page");
    app.templates.Instantiate("novel/Stage", &page);
    page.AddChild().Add<Reader>();
    // The scripts call him "he", while his node and the panel use "heold".
    Node& he = page.FindBelow("NovelSprite")->AddChild("heold");
    he.Add<Persona>();
    Node& figure = he.GetFirstBelow<LayeredFigure>()->node->AddChild();
    figure.SetPlacement({{0.5f, 0}, {0.5f, 0}, {0.5f, 0}, {}, {400, 568}});
    Rectangle(figure, 0, 0, 400, 568).name = "Base";
    Rectangle(figure, 0, 0, 400, 568).name = "smile";
    figure.Find("Base")->Add<Image>().SetSprite(Paint(255, 0, 0));
    figure.Find("smile")->Add<Image>().SetSprite(Paint(0, 255, 0));
    Node& above = Rectangle(figure, 0, 0, 400, 100);
    above.name = "Eyes";
    above.Add<Image>();
    eyes = &above.Add<PersonaEyes>();
    eyes->eyes1 = Paint(255, 255, 255);
    eyes->eyes2 = Paint(128, 128, 128);
    eyes->eyes3 = Paint(0, 0, 255);
    eyes->OnEyes1();
    figure.Add<OlderFigure>();
    novel = &page.AddChild("App").Add<NovelApp>();
    novel->novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
  }
  /// His eyes and his body.
  std::string Look() {
    // On a screen 1136 high the lower half starts at 568, and the eyes take the first 100 below
    // that. So 600 hits the eyes and 1100 the body.
    Draw();
    return At(320, 600) + " " + At(320, 1100);
  }
  /// His eyes in the next seconds: open (1), half closed (2), closed (3).
  std::string Blinks(int seconds) {
    std::string seen;
    // Looks at each single frame, at 30 a second, and notes the lids only when they change. One
    // blink thus reads 12321, however long each state lasts.
    for (int frame = 0; frame < seconds * 30; ++frame) {
      Frames(1);
      const SpriteRef& now = eyes->node->Get<Image>()->GetSprite();
      const char lids = now == eyes->eyes1 ? '1' : now == eyes->eyes2 ? '2' : '3';
      if (!seen.ends_with(lids)) seen += lids;
    }
    return seen;
  }

  Ref<PersonaEyes> eyes;
  Ref<NovelApp> novel;
};

TEST_F(OlderFigureTest, AStoryDirectsHimLikeAnybodyElse) {
  // Placing him doesn't show him yet, so the background remains. Switched off he is drawn at three
  // tenths: 255 becomes 77, or 4d. The unknown face "puzzled" falls back to the red Base, and
  // blink=2 holds the blue, closed eyes.
  const struct {
    const char* tags;
    const char* look;
  } pages[] = {{"[persona_pos name=he]", "0a1029 0a1029"},
               {"[persona_show name=he]", "ffffff ff0000"},
               {"[persona_face name=he type=smile]", "ffffff 00ff00"},
               {"[persona_pos name=he pos=front scale=2]", "ffffff 00ff00"},
               {"[persona_off name=he]", "4d4d4d 004d00"},
               {"[persona_on name=he blink=2][persona_face name=he type=puzzled blink=2]", "0000ff ff0000"},
               {"[persona_hide name=he time=0]", "0a1029 0a1029"}};
  std::string script;
  // Each page ends with a "p", so its result is still on screen when it is compared.
  for (const auto& page : pages) script += page.tags + std::string("[p]");
  novel->SetText(script);
  for (const auto& page : pages) {
    Run(1.5);
    EXPECT_EQ(Look(), page.look) << page.tags;
    novel->GetReading()->ReadOnFrom("p");
  }
}

TEST_F(OlderFigureTest, ADevelopersPanelOffersHisFaces) {
  novel->SetText("[p]");
  Run(0.5);
  const Node& panel = root.Adopt(app.templates.Make("devtools/PersonaPanel", {{"who", "heold"}}));
  Run(1.5);
  const auto faces = panel.GetBelow<Button>();
  ASSERT_EQ(faces.size(), 2);
  // The eyes aren't offered as a face, only the two pictures of the body.
  EXPECT_EQ(faces[0]->label->Text() + " " + faces[1]->label->Text(), "Base smile");
  // The script holds no tag that shows him, so it takes the panel to bring him on screen, here
  // with the green smile.
  faces[1]->clicked.Emit();
  Run(0.5);
  EXPECT_EQ(Look(), "ffffff 00ff00");
}

TEST_F(OlderFigureTest, HisEyesBlinkUntilATagHoldsThem) {
  novel->SetText("[persona_show name=he time=0][p][persona_pos name=he blink=0][p][persona_pos name=he][p]");
  Run(0.5);
  // Only the first blink is compared, as the number of blinks in 12 seconds isn't fixed here.
  EXPECT_EQ(Blinks(12).substr(0, 5), "12321");
  novel->GetReading()->ReadOnFrom("p");
  Run(0.5);
  // With blink=0 the eyes stay closed for the whole time. The next tag names no blink and so opens
  // them again.
  EXPECT_EQ(Blinks(12), "3");
  novel->GetReading()->ReadOnFrom("p");
  Run(0.5);
  EXPECT_EQ(Look(), "ffffff ff0000");
}

}  // namespace
