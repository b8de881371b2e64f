/*
 * Lets a developer choose a title and look through its poses and their faces. The list comes once
 * from the resource table, in OnStart; the dropdown then picks a title, and ChooseIp hands its
 * poses to the base page. From there on a pose is just an index into the chosen title's list,
 * which PathOf turns back into a path.
 */
#include "devtools/persona_draw_canvas_controller.h"

#include <charconv>
#include <iterator>

#include "core/config/game_config.h"
#include "core/message_config.h"
#include "devtools/figure_faces.h"
#include "devtools/marquee_text.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/label.h"
#include "net/cache/resource_data_pack.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/partners/member_figure.h"

namespace Zeph::DbgScene {
namespace {

const Kind<PersonaDrawCanvasController> kind("PersonaDrawCanvasController");

constexpr float unit = 100;  // of ours to one of the offsets

/// In its shortest form.
std::string Written(float offset) {
  // to_chars writes no closing zero, so the string is cut out by its two ends. An offset of 150
  // gives "1.5", one of -20 gives "-0.2".
  char text[32];
  return {text, std::to_chars(text, std::end(text), offset / unit).ptr};
}

}  // namespace

void PersonaDrawCanvasController::Wire(Wires& w) {
  FigureViewerPage::Wire(w);
  w(switchIp, "switchIp")(selectPersona, "selectPersona")(txtOfSetX, "txtOfSetX")(txtOfSetY, "txtOfSetY");
  w(txtPrefabName, "txtPrefabName");
}

void PersonaDrawCanvasController::OnStart() {
  FigureViewerPage::OnStart();
  ReadList();
  std::vector<std::string> titles;
  for (const auto& [title, poses] : poseList) titles.push_back(title);
  switchIp->SetOptions(titles);
  switchIp->changed.Subscribe(*this, [this](int) { ChooseIp(); });
  // Called by hand for the title that stands there at the start, before anybody has touched the
  // dropdown.
  ChooseIp();
}

/// Out of what ships: ".../personas/TITLE/POSE".
void PersonaDrawCanvasController::ReadList() {
  const std::string folder = GameConfig::GetAssetBundlePersonas("", "");
  // Without its last character the path for two empty names is the beginning that all titles
  // share.
  const std::string start = folder.substr(0, folder.size() - 1);
  const auto files = Cache::resource().md5DB();
  // The keys are sorted, so everything with this beginning lies together and the loop may end at
  // the first that differs.
  for (auto file = files->lower_bound(start); file != files->end() && file->first.starts_with(start); ++file) {
    const std::string name = file->first.substr(start.size());
    // Only the first slash divides: "a/b/c" is pose "b/c" of title "a". A name without one is
    // passed over.
    const size_t slash = name.find('/');
    if (slash != name.npos) poseList[name.substr(0, slash)].push_back(name.substr(slash + 1));
  }
}

void PersonaDrawCanvasController::ChooseIp() {
  if (poseList.empty()) return;
  // The dropdown was filled from this same map, so its position is also the position here.
  const auto& [title, poses] = *std::next(poseList.begin(), switchIp->Value());
  selectIpName = title;
  SetPoses(poses);
}

std::string PersonaDrawCanvasController::PathOf(size_t pose) const {
  return GameConfig::GetAssetBundlePersonas(selectIpName, poseList.at(selectIpName).at(pose));
}

/// The poses of every title.
Routine PersonaDrawCanvasController::AutoDraw() {
  for (size_t title = 0; title < poseList.size(); ++title) {
    // The poses change through the dropdown's handler, not by a call here, so the subscription
    // made in OnStart has to stand.
    switchIp->SetValue(static_cast<int>(title));
    co_await FigureViewerPage::AutoDraw();
  }
}

Routine PersonaDrawCanvasController::Bring(size_t pose) {
  txtPrefabName->SetText(poseList.at(selectIpName).at(pose));
  co_await selectPersona->LoadPersonaAssetBundle(PathOf(pose));
  // The figure can be asked for its place only once the loading above is done.
  const Vec3 place = selectPersona->node->GetFirstBelow<LayeredFigure>()->node->Position();
  txtOfSetX->SetText("ofsetX:" + Written(place.x));
  txtOfSetY->SetText("ofsetY:" + Written(place.y));
}

std::vector<std::string> PersonaDrawCanvasController::Faces() const {
  if (!selectPersona->IsSomebody()) return {};
  std::vector<std::string> names = FacesOf(*selectPersona->node);
  if (names.empty()) names.emplace_back("Base");  // who turns away has none
  return names;
}

void PersonaDrawCanvasController::ApplyFace(const std::string& name) {
  selectPersona->SetFace(name);
  // Of these only the one with the chosen name stays on; a name that none of them has turns all of
  // them off.
  for (Node* face : OlderFaces(*selectPersona->node)) face->SetActive(face->name == name);
}

void PersonaDrawCanvasController::TellMissing(size_t pose) {
  CommonDialog::OkOnly(MessageConfig::NETWORK_ERROR_TITLE, "path:" + PathOf(pose));
}

}  // namespace Zeph::DbgScene
