#include "engine/scene/template.h"

#include <filesystem>
#include <fstream>

#include "engine/scene/stack.h"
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
struct Framed : Component {
  bool hasTitle = false, hasBack = false;
  void Wire(Wires& w) override { w.Set({{"title", &hasTitle}, {"back", &hasBack}}, "chrome"); }
};
const Kind<Careless> carelessKind("Careless");
const Kind<Careful> carefulKind("Careful");
const Kind<Framed> framedKind("Framed");

/// What stands in a layout in vain, and what the log says of it.
const struct {
  std::string layout, told;
} misspelt[] = {
    {"<node fil='24 0 24 0'/>", "nobody reads fil=\"24 0 24 0\" of <node>"},
    {"<node><label name='count' titel='7'/></node>", "nobody reads titel=\"7\" of <label name=\"count\">"},
    {"<node whole='true'/>", "nobody reads whole=\"true\" of <node>"},
    {"<node is='Framed' chrome='titel back'/>", "chrome knows no \"titel\""},
    {"<node is='Framed' chrome='title back'/>", ""},
    {"<row padding='2x'/>", "padding=\"2x\" should be 4 numbers"},
    {"<row padding='2 4'/>", "padding=\"2 4\" should be 4 numbers"},
    {"<row spacing='4' padding='1 2 3 4' align='middle-left'/>", ""},
    {"<row align='midle-left'/>", "there is no alignment \"midle-left\""},
    {"<image fit='covr'/>", "fit=\"covr\" should be cover"},
    {"<image touch='yes'/>", "touch=\"yes\" should be true or false"},
    {"<image amount='half'/>", "amount=\"half\" should be a number"},
    {"<node><use template='Part' icon='home'/></node>", ""},
    {"<node><use template='Part' icno='home'/></node>", "nobody reads icno=\"home\" of <use>"},
    {"<node><clip name='A' secnods='1'/></node>", "nobody reads secnods=\"1\" of <clip name=\"A\">"},
    {"<node><clip name='A'><track value='postion'/></clip></node>", "clips move no \"postion\""},
    {"<node><clip name='A'><track value='alpha'><key to='1' ease='in-sin'/></track></clip></node>",
     "nothing moves \"in-sin\""},
};

struct HasLayouts {
  HasLayouts() {
    std::filesystem::create_directory(folder.path / "layouts");
    Write("Sheet", "<node is='Careless Careful'><node name='found' layer='Contnets 1'/></node>");
    Write("Part", "<node><node name='$icon'/></node>");
    Write("Ring", "<node><use template='Link'/><node name='stone'/></node>");
    Write("Link", "<node><use template='Ring'/></node>");
    for (const auto& each : misspelt) Write(std::to_string(&each - misspelt), each.layout);
  }
  void Write(const std::string& name, const std::string& layout) const {
    std::ofstream(folder.path / "layouts" / (name + ".xml")) << layout;
  }
  TemporaryFolder folder;
};

class TemplateTest : protected HasLayouts, public RunningApp {
 protected:
  TemplateTest() : RunningApp(folder.path) { Stack::SetSortingLayers({"Background", "Contents"}); }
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

TEST_F(TemplateTest, LayoutsThatUseEachOtherComeOnce) {
  app.templates.ReadPicturesAhead("Ring");
  const Node* ring = app.templates.Instantiate("Ring");
  ASSERT_TRUE(ring);
  EXPECT_TRUE(ring->FindBelow("stone"));
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"layouts/Ring.xml: it can't lie within itself"});
}

TEST_F(TemplateTest, WhatStandsThereInVainIsTold) {
  for (size_t i = 0; i < std::size(misspelt); ++i) {
    const auto& [layout, told] = misspelt[i];
    const std::string name = std::to_string(i);
    EXPECT_TRUE(app.templates.Make(name));
    const std::vector<std::string> expected(told.empty() ? 0 : 1, "layouts/" + name + ".xml: " + told);
    EXPECT_EQ(TakeLog(), expected) << layout;
  }
}

}  // namespace
