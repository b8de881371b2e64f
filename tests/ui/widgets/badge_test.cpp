/*
 * Checks when a badge is seen and what it says, with and without a label for its number, and by
 * which picture a badge button is known.
 */
#include "ui/widgets/badge.h"

#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "tests/support/widget_test.h"
#include "ui/widgets/badge_button.h"

using namespace Zeph;

namespace {

struct Badges : WidgetTest {
  Badge& Make() { return root.AddChild().Add<Badge>(); }
};

TEST_F(Badges, ShowTheirCount) {
  Badge& badge = Make();
  badge.txtNum = &badge.node->Add<Label>();
  const struct {
    int num;
    bool isShown;
    // The text is written even while the badge is hidden, hence "-1". Above 99 it stays at "99+".
    const char* text;
  } cases[] = {{5, true, "5"},  {99, true, "99"},  {100, true, "99+"},
               {0, false, "0"}, {-1, false, "-1"}, {3, true, "3"}};
  for (const auto& [num, isShown, text] : cases) {
    badge.SetNum(num);
    EXPECT_EQ(badge.node->IsActive(), isShown) << num;
    EXPECT_EQ(badge.txtNum->Text(), text);
  }
  badge.SetNew(false);
  // Going from 3 to 4 does not bring back a badge that SetNew has hidden. It has to pass through 0
  // first.
  badge.SetNum(4);
  EXPECT_FALSE(badge.node->IsActive());
  badge.SetNum(0);
  badge.SetNum(4);
  EXPECT_TRUE(badge.node->IsActive());
}

TEST_F(Badges, SitOnButtonsThatAreKnownByTheirFirstPicture) {
  BadgeButton tab;
  EXPECT_EQ(tab.ButtonSpriteName(), "");
  tab.btn = &root.AddChild().Add<Button>();
  for (const char* picture : {"seal", "desk"}) {
    tab.btn->SetSprite(app.sprites.Find(picture));
    // The name is taken at the first call that finds a picture and then kept, so "desk" no longer
    // changes it.
    EXPECT_EQ(tab.ButtonSpriteName(), "seal");
  }
}

TEST_F(Badges, WithoutANumberAreMarks) {
  Badge& badge = Make();
  for (const int num : {2, 0, 1}) {
    badge.SetNum(num);
    EXPECT_EQ(badge.node->IsActive(), num > 0);
  }
}

}  // namespace
