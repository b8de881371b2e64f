/*
 * Checks the adjusters that shift, scale or lengthen widgets on screens narrower than the base of
 * 640 x 1136. Each adjuster is prepared on an inactive node, gets its settings and target, and is
 * then created, since it computes its change at that moment from the window's size. Wider screens
 * leave everything as it is.
 */
#include "engine/platform/view.h"
#include "engine/widgets/layout_element.h"
#include "tests/support/widget_test.h"
#include "unplayed/widgets/aspect_adjuster.h"

using namespace Zeph;

namespace {

struct Aspect : WidgetTest {
  Node& Make() {
    Node& node = root.AddChild();
    node.SetSize({200, 100});
    node.SetPosition({10, 300, 0});
    return node;
  }
  /// An adjuster that isn't created yet.
  template <class T>
  T& Prepare() {
    Node& holder = root.AddChild();
    // An active node would create the adjuster at once, before its fields are set.
    holder.SetActive(false);
    return holder.Add<T>();
  }
  /// Once, however often it is asked for.
  static void Create(AspectAdjuster& adjuster) {
    // A second pass must not adjust again: with 0.8875 a height of 300 becomes 266.25, but would
    // become 236.3 if applied twice.
    adjuster.ForceInit();
    adjuster.node->SetActive(true);
    adjuster.ForceInit();
  }
};

TEST_F(Aspect, AdjustersFollowNarrowScreens) {
  // 500 x 1000 has a ratio of 2 against 1.775, so the factor is 1.775 / 2 = 0.8875. At a width of
  // 640 the screen is 1280 high, which is 144 more than 1136. The safe area leaves less of that.
  const struct {
    int width, height;
    float inward, longer, longerSafely;
  } cases[] = {{640, 1136, 1, 0, 0},
               {750, 1000, 1, 0, 0},
               {500, 1000, 0.8875f, 144, 21.1f},
               {1080, 2340, 0.8192f, 250.7f, 117.5f}};
  for (const auto& [width, height, inward, longer, longerSafely] : cases) {
    SCOPED_TRACE(width);
    app.view.SetWindow(width, height);
    for (const bool isInward : {true, false}) {
      // Without the base aspect kept, the same ratio works the other way round.
      const float factor = isInward ? inward : 1 / inward;
      auto& position = Prepare<AspectAdjusterPosition>();
      auto& scale = Prepare<AspectAdjusterScale>();
      position.isKeepBaseAspect = scale.isKeepBaseAspect = isInward;
      position.adjustObject = scale.adjustObject = Make();
      Create(position);
      Create(scale);
      EXPECT_NEAR(position.adjustObject->Position().y, 300 * factor, 0.1);
      EXPECT_NEAR(position.diffPosition.y, 300 - 300 * factor, 0.1);
      EXPECT_NEAR(scale.adjustObject->Scale().x, factor, 0.001);
    }
    for (const bool isSafe : {true, false}) {
      auto& rectangle = Prepare<AspectAdjusterRectTransform>();
      rectangle.isConsiderationSafeArea = isSafe;
      rectangle.rectTransform = Make();
      Create(rectangle);
      EXPECT_NEAR(rectangle.rectTransform->Size().y, 100 + (isSafe ? longerSafely : longer), 0.1);
      for (const float minimum : {-1.f, 200.f}) {  // below 0 the list asks for nothing
        auto& list = Prepare<AspectAdjusterScrollRect>();
        list.isConsiderationSafeArea = isSafe;
        list.element = Make().Add<LayoutElement>();
        list.element->minimum.y = minimum;
        Create(list);
        const float more = isSafe ? longerSafely : longer;
        // A minimum below 0 counts as 0 once something is added: -1 becomes 144 and 200 becomes
        // 344. With nothing to add, -1 stays and still asks for nothing.
        EXPECT_NEAR(list.element->minimum.y, more == 0 ? minimum : std::max(minimum, 0.f) + more, 0.1);
      }
    }
  }
}

}  // namespace
