#include "ui/widgets/badge.h"

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/badge_tab.h"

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
    const char* text;
  } cases[] = {{5, true, "5"},  {99, true, "99"},  {100, true, "99+"},
               {0, false, "0"}, {-1, false, "-1"}, {3, true, "3"}};
  for (const auto& [num, isShown, text] : cases) {
    badge.SetNum(num);
    EXPECT_EQ(badge.node->IsActive(), isShown) << num;
    EXPECT_EQ(badge.txtNum->Text(), text);
  }
  badge.SetNew(false);
  badge.SetNum(4);
  EXPECT_FALSE(badge.node->IsActive());
  badge.SetNum(0);
  badge.SetNum(4);
  EXPECT_TRUE(badge.node->IsActive());
}

TEST_F(Badges, WithoutANumberAreMarks) {
  Badge& badge = Make();
  for (const int num : {2, 0, 1}) {
    badge.SetNum(num);
    EXPECT_EQ(badge.node->IsActive(), num > 0);
  }
}

TEST_F(Badges, OfATabFollowWhatIsLeft) {
  Node& node = root.AddChild();
  node.SetActive(false);
  const auto add = [&]<class T>(Ref<T>& part) { part = &node.AddChild().Add<T>(); };
  auto& tab = node.Add<BadgeTab>();
  add(tab.toggle);
  add(tab.selectedImage);
  add(tab.notSelectedImage);
  add(tab.toggleText);
  add(tab.badgeNumText);
  tab.badgeParent = tab.badgeNumText->node;
  tab.isNumber = true;
  node.SetActive(true);

  tab.Initialize(3, true);
  EXPECT_FALSE(tab.toggle->IsInteractable());
  EXPECT_TRUE(tab.selectedImage->IsEnabled() && !tab.notSelectedImage->IsEnabled());
  tab.UpdateBadgeInfo(1);
  EXPECT_EQ(tab.badgeNumText->Text(), "2");
  EXPECT_TRUE(tab.badgeParent->IsActive());
  tab.UpdateBadgeInfo(2);
  EXPECT_FALSE(tab.badgeParent->IsActive());
  tab.Select(false);
  EXPECT_TRUE(tab.toggle->IsInteractable());
}

}  // namespace
