/*
 * Checks how a count out of a maximum becomes numbers, a percentage and the filled share of a bar.
 */
#include "ui/widgets/progress_controller.h"

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "tests/support/widget_test.h"

using namespace Zeph;

namespace {

struct ProgressTest : WidgetTest {
  ProgressTest() {
    progress.counts = &root.AddChild();
    progress.txtNowCount = &root.AddChild().Add<Label>();
    progress.txtMaxCount = &root.AddChild().Add<Label>();
    progress.text = &root.AddChild().Add<Label>();
    progress.bar = &root.AddChild().Add<Image>();
  }
  std::string Shown() const {
    // The two numbers count only while their common node is switched on, so a hidden pair leaves
    // the percentage alone.
    const std::string counts = progress.txtNowCount->Text() + "/" + progress.txtMaxCount->Text() + " ";
    return (progress.counts->IsActive() ? counts : "") + progress.text->Text();
  }
  // Made before the constructor's body runs, which fills in its parts.
  ProgressController& progress = root.AddChild().Add<ProgressController>();
};

TEST_F(ProgressTest, CountsFillTheBar) {
  const struct {
    int max, now;
    const char* shown;
    // 2 of 3 is cut down to 66%, not rounded up. Counts outside the range are held at 0 and at the
    // maximum, and a maximum of 0 gives 0% without the numbers.
    float share;
  } cases[] = {{3, 2, "2/3 66%", 2 / 3.f}, {3, 5, "3/3 100%", 1}, {3, -1, "0/3 0%", 0}, {0, 1, "0%", 0}};
  for (const auto& [max, now, shown, share] : cases) {
    progress.Init(max);
    progress.nowCount = now;
    progress.UpdateCounter();
    EXPECT_EQ(Shown(), shown);
    EXPECT_EQ(progress.bar->FillAmount(), share);
  }
  // The maximum is still 0 from the last row, and the bar must fill all the same.
  progress.MaxCounter();
  EXPECT_EQ(Shown(), "100%");
  EXPECT_EQ(progress.bar->FillAmount(), 1);
}

}  // namespace
