#include "engine/scene/stack.h"

#include "engine/platform/view.h"
#include "engine/scene/scene.h"
#include "engine/widgets/image.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

class StackTest : public RunningApp {
 protected:
  StackTest() { Stack::SetSortingLayers({"Default", "Contents", "Front"}); }
  ~StackTest() override { Stack::SetSortingLayers({}); }

  /// A rectangle with a picture, named for the order below.
  static Node& Sheet(Node& parent, const char* name) {
    Node& node = parent.AddChild(name);
    node.SetSize({100, 100});
    node.Add<Image>();
    return node;
  }
  static void Raise(Node& node, const char* layer, int order, float cameraDepth = -1) {
    auto& raised = node.Add<Layer>();
    raised.Set(layer, order);
    raised.SetCameraDepth(cameraDepth);
  }
  std::vector<StackEntry> Build() const { return Stack::Build(app.scenes, app.view.Bounds()); }
  std::string Order() const {
    std::string names;
    for (const auto& entry : Build()) names += entry.graphic->node->name;
    return names;
  }

  Node& root = app.scenes.Active().Root();
};

TEST_F(StackTest, OrdersByCameraLayerOrderDepthAndTree) {
  struct Case {
    const char* what;
    void (*change)(Node& a, Node& b, Node& c);  // b has a child d
    const char* order;
  };
  const Case cases[] = {
      {"the tree alone", [](Node&, Node&, Node&) {}, "abdc"},
      {"a higher sorting layer comes later", [](Node& a, Node&, Node&) { Raise(a, "Front", 0); }, "bdca"},
      {"layers go before orders", [](Node& a, Node& b, Node&) { Raise(a, "Front", 0), Raise(b, "Contents", 9); },
       "cbda"},
      {"within a layer the order counts",
       [](Node& a, Node& b, Node&) { Raise(a, "Contents", 2), Raise(b, "Contents", 1); }, "cbda"},
      {"an unknown layer is the first", [](Node& a, Node&, Node&) { Raise(a, "Nowhere", -1); }, "abdc"},
      {"the camera goes before all", [](Node& a, Node&, Node& c) { Raise(a, "", 0, 0), Raise(c, "Front", 5); },
       "bdca"},
      {"a camera behind the interface", [](Node&, Node&, Node& c) { Raise(c, "Front", 0, -2); }, "cabd"},
      {"the nearest layer above wins",
       [](Node&, Node& b, Node&) { Raise(b, "Front", 0), Raise(*b.Find("d"), "Contents", 0); }, "acdb"},
      {"the farther one lies below", [](Node&, Node&, Node& c) { c.SetPosition({0, 0, 5}); }, "cabd"},
      {"depth counts from the parent's", [](Node&, Node& b, Node&) { b.SetPosition({0, 0, -5}); }, "acbd"},
      {"turning changes no depth",
       [](Node&, Node& b, Node&) { b.SetRotation({0, 60, 0}), b.Find("d")->SetPosition({50, 0, 0}); }, "abdc"},
  };
  for (const Case& each : cases) {
    Node& table = root.AddChild();
    Node &a = Sheet(table, "a"), &b = Sheet(table, "b"), &c = Sheet(table, "c");
    Sheet(b, "d");
    each.change(a, b, c);
    EXPECT_EQ(Order(), each.order) << each.what;
    table.Destroy();
  }
}

TEST_F(StackTest, OlderScenesLieBelow) {
  app.scenes.AddMaker({[](const std::string&) { return true; },
                       [](const std::string& name) {
                         auto top = std::make_unique<Node>(name);
                         top->Add<Image>();
                         return top;
                       }});
  Sheet(root, "a");
  app.scenes.Load("b", LoadMode::Additive);
  app.scenes.Load("c", LoadMode::Additive);
  Frames(1);
  EXPECT_EQ(Order(), "abc");
}

TEST_F(StackTest, GroupsFadeAndCloseWhatIsBelow) {
  Node& page = root.AddChild();
  page.SetSize({200, 200});
  Sheet(page, "a").Get<Image>()->catchesTouch = true;
  Node& inner = Sheet(page, "b");
  auto& outerGroup = page.Add<Group>();
  auto& innerGroup = inner.Add<Group>();
  outerGroup.SetAlpha(0.5f);
  innerGroup.SetAlpha(0.5f);
  innerGroup.isInteractable = false;
  const auto stack = Build();
  ASSERT_EQ(stack.size(), 2u);
  EXPECT_FLOAT_EQ(stack[0].alpha, 0.5f);
  EXPECT_TRUE(stack[0].isInteractable && stack[0].catchesTouch);
  EXPECT_FLOAT_EQ(stack[1].alpha, 0.25f);
  EXPECT_FALSE(stack[1].isInteractable || stack[1].catchesTouch);

  outerGroup.SetAlpha(0);
  EXPECT_EQ(Order(), "a") << "what can't be seen still catches touches";
  outerGroup.blocksTouch = false;
  EXPECT_EQ(Order(), "");
}

TEST_F(StackTest, WindowsInsideWindowsShowWhatTheyShare) {
  Node& outer = Sheet(root, "a");
  outer.Add<Window>();
  Node& inner = Sheet(outer, "b");
  inner.SetPosition({60, 20, 0});
  inner.Add<Window>();
  Sheet(inner, "c").SetPosition({500, 0, 0});
  EXPECT_EQ(Build().back().clip, (Box{10, -30, 50, 50}));
  inner.SetPosition({101, 0, 0});
  EXPECT_EQ(Order(), "a") << "nothing is left of the inner one";
}

}  // namespace
