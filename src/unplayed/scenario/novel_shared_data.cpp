/*
 * Takes three names from a layout's wires, and gives IpName a default on enabling when the layout
 * has left it empty.
 */
#include "unplayed/scenario/novel_shared_data.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelSharedData> kind("NovelSharedData");

}  // namespace

void NovelSharedData::Wire(Wires& w) {
  w.Set(ScenarioName, "ScenarioName").Set(IpName, "IpName").Set(stageID, "stageID");
}

void NovelSharedData::OnEnable() {
  if (IpName.empty()) IpName = "Vellumshrine";
}

}  // namespace Zeph::Novel
