#include "engine/scene/template.h"

#include <filesystem>
#include <fstream>

#include "engine/render/stack.h"
#include "engine/scene/wires.h"
#include "tests/support/running_app.h"
#include "tests/support/temporary_folder.h"

using namespace engine;

namespace {

/// Wants a node that its layout doesn't have, and goes on with it.
struct Careless : Component {
  Ref<Node> lost;
  void Wire(Wires& w) override {
    w.Optional(lost, "lost");
    lost->SetActive(false);
  }
};
struct Careful : Component {
  Ref<Node> found;
  void Wire(Wires& w) override { w(found, "found"); }
};
const Kind<Careless> carelessKind("Careless");
const Kind<Careful> carefulKind("Careful");

struct OneLayout {
  OneLayout() {
    std::filesystem::create_directory(folder.path / "layouts");
    std::ofstream(folder.path / "layouts/Sheet.xml")
        << "<node is=\"Careless Careful\"><node name=\"found\" layer=\"Contnets 1\"/></node>";
  }
  TemporaryFolder folder;
};

class TemplateTest : protected OneLayout, public RunningApp {
 protected:
  TemplateTest() : RunningApp({.package = folder.path, .home = {}, .seed = 1}) {
    Stack::SetSortingLayers({"Background", "Contents"});
  }
  ~TemplateTest() override { Stack::SetSortingLayers({}); }
};

TEST_F(TemplateTest, AFaultIsToldAndTheRestOfTheLayoutComes) {
  const Node* sheet = app.templates.Instantiate("Sheet");
  ASSERT_TRUE(sheet);
  EXPECT_TRUE(sheet->Get<Careful>()->found);
  const auto told = TakeLog();
  ASSERT_EQ(told.size(), 2u);
  EXPECT_EQ(told[0], "layouts/Sheet.xml: there is no sorting layer \"Contnets\"");
  EXPECT_NE(told[1].find("Careless, Wire: "), std::string::npos);
}

}  // namespace
