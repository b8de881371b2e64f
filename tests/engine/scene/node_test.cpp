#include "engine/scene/node.h"

#include "engine/scene/scene.h"
#include "engine/scene/tween.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

struct Witness : Component {
  static inline std::string story;
  explicit Witness(std::string witnessName = "w") : name(std::move(witnessName)) {}
  void Awake() override { story += name + ".awake "; }
  void Start() override { story += name + ".start "; }
  void Update() override { story += name + ".update "; }
  void OnDestroy() override { story += name + ".end "; }
  std::string name;
};

class NodeTest : public RunningApp {
 protected:
  NodeTest() { Witness::story.clear(); }
  Node& root = app.scenes.Active().Root();
};

TEST_F(NodeTest, StepsComeInOrderAndAwakeInsideTheMaking) {
  auto tree = std::make_unique<Node>("Tree");
  tree->Add<Witness>("a");
  Node& sleeping = tree->AddChild("Sleeping");
  sleeping.SetActive(false);
  sleeping.Add<Witness>("b");
  EXPECT_EQ(Witness::story, "");
  root.Adopt(std::move(tree));
  EXPECT_EQ(Witness::story, "a.awake ");
  Frames(1);
  sleeping.SetActive(true);
  Frames(1);
  EXPECT_EQ(Witness::story, "a.awake a.start a.update b.awake b.start a.update b.update ");
}

TEST_F(NodeTest, ADestroyedNodeIsGoneFromLookUpsAtOnceAndItsMemoryLater) {
  Node& desk = root.AddChild("Desk");
  Witness& witness = desk.AddChild("Lamp").Add<Witness>("w");
  const Ref<Witness> ref(&witness);
  desk.Destroy();
  EXPECT_EQ(Witness::story, "w.awake w.end ");
  EXPECT_FALSE(ref);
  EXPECT_EQ(root.Find("Desk"), nullptr);
  EXPECT_TRUE(app.scenes.FindAll<Witness>(true).empty());
  EXPECT_EQ(witness.name, "w");  // still readable by whoever is on the stack
  Frames(1);
}

TEST_F(NodeTest, ASiblingDestroyedByAnAwakeningOneDoesNotKeepTheOthersAsleep) {
  struct Thief : Component {
    void Awake() override { node->Parent()->Find("Victim")->Destroy(); }
  };
  auto tree = std::make_unique<Node>("Tree");
  tree->AddChild("Victim");
  tree->AddChild("Thief").Add<Thief>();
  tree->AddChild("Last").Add<Witness>("last");
  root.Adopt(std::move(tree));
  EXPECT_EQ(Witness::story, "last.awake ");
}

TEST_F(NodeTest, AFailingStepEndsOnlyItself) {
  struct Fails : Component {
    void Update() override { throw std::runtime_error("spilled ink"); }
  };
  root.AddChild().Add<Fails>();
  root.AddChild().Add<Witness>("w");
  Frames(1);
  EXPECT_EQ(Witness::story, "w.awake w.start w.update ");
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(NodeTest, LooksUpByTypeInterfaceAndPath) {
  Node& page = root.AddChild("Page");
  Witness& first = page.AddChild("Row").AddChild("Name").Add<Witness>("1");
  Witness& second = page.AddChild("Row").Add<Witness>("2");
  second.node->AddChild("Deep").Add<Witness>("3");
  second.node->SetActive(false);
  EXPECT_EQ(page.GetBelow<Witness>().size(), 1u);
  EXPECT_EQ(page.GetBelow<Witness>(true).size(), 3u);
  EXPECT_EQ(page.Find("Row/Name")->Get<Witness>(), &first);
  EXPECT_EQ(page.Find("Row/Deep")->GetAbove<Witness>(true)->name, "3");
  EXPECT_EQ(second.node->Find("Deep")->Parent()->GetAbove<Witness>(true), &second);
}

TEST_F(NodeTest, PlacementFollowsAnchorsAndReparentingKeepsEither) {
  Node& panel = root.AddChild("Panel");
  panel.SetSize({400, 200});
  panel.SetPosition({100, 50, 0});
  panel.SetScale({2, 2, 1});
  panel.SetRotation({0, 0, 90});
  Node& leaf = root.AddChild("Leaf");
  leaf.SetPosition({100, 90, 0});

  leaf.SetParent(&panel, Keep::World);
  EXPECT_NEAR(leaf.WorldPosition().x, 100, 1e-3);
  EXPECT_NEAR(leaf.WorldPosition().y, 90, 1e-3);
  EXPECT_NEAR(leaf.Position().x, 20, 1e-3);
  EXPECT_NEAR(leaf.Rotation().z, -90, 1e-3);
  leaf.SetParent(nullptr, Keep::Local);
  EXPECT_NEAR(leaf.WorldPosition().x, 20, 1e-3);

  Node& corner = panel.AddChild("Corner");
  corner.SetPlacement({{1, 1}, {1, 1}, {1, 1}, {-10, -20}, {30, 40}});
  EXPECT_EQ(corner.Position(), (Vec3{190, 80, 0}));
  panel.SetSize({500, 200});
  EXPECT_EQ(corner.Position(), (Vec3{240, 80, 0}));
  Node& stretched = panel.AddChild("Stretched");
  stretched.SetPlacement({{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-20, -40}});
  EXPECT_EQ(stretched.Size(), (Vec2{480, 160}));
  panel.SetSize({300, 100});
  EXPECT_EQ(stretched.Size(), (Vec2{280, 60}));
}

TEST_F(NodeTest, ScenesUnloadBeforeTheNextOneLoads) {
  std::string events;
  app.scenes.AddMaker({[](const std::string& name) { return name == "A" || name == "B"; },
                       [&](const std::string& name) {
                         events += "make " + name + " ";
                         return std::make_unique<Node>(name);
                       }});
  Object owner;
  app.scenes.unloaded.Subscribe(owner, [&](const std::string& name) { events += "gone " + name + " "; });
  EXPECT_EQ(app.scenes.Load("Nowhere", LoadMode::Additive), nullptr);
  EXPECT_EQ(TakeLog().size(), 1u);
  app.scenes.Load("A", LoadMode::Additive);
  Frames(1);
  const auto next = app.scenes.Load("A", LoadMode::Additive);
  EXPECT_TRUE(app.scenes.Unload("A"));
  EXPECT_FALSE(app.scenes.Unload("A"));
  Frames(1);
  EXPECT_TRUE(next->isDone);
  app.scenes.Load("B", LoadMode::Single);
  Frames(1);
  EXPECT_EQ(events, "make A gone A make A gone A gone Main make B ");
  EXPECT_EQ(app.scenes.All().size(), 1u);
}

TEST_F(NodeTest, TweensMoveFromWhereThingsStandAndEndWithTheirOwner) {
  Node& boat = root.AddChild("Boat");
  int ends = 0;
  app.tweens.MoveX(boat, 100, 1).After(0.5).OnEnd([&] { ++ends; });
  boat.SetPosition({50, 7, 0});
  Run(1.0, 0.1);
  EXPECT_NEAR(boat.Position().x, 75, 1e-3);
  Run(0.5, 0.1);
  EXPECT_EQ(boat.Position(), (Vec3{100, 7, 0}));
  EXPECT_EQ(ends, 1);

  float seen = 0;
  app.tweens.Value(boat, 1, 0, 1, [&](float value) { seen = value; }).BackAndForth();
  Run(1.5, 0.25);
  EXPECT_NEAR(seen, 0.5, 1e-3);
  boat.Destroy();
  Run(0.5, 0.25);
  EXPECT_NEAR(seen, 0.5, 1e-3);
}

}  // namespace
