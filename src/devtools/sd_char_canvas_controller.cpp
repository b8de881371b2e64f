#include "devtools/sd_char_canvas_controller.h"

#include <algorithm>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "ui/partners/small_figure.h"

namespace Zeph::DbgScene {
namespace {

const Kind<SdCharCanvasController> kind("SdCharCanvasController");

}  // namespace

void SdCharCanvasController::Wire(Wires& w) {
  FigureViewerPage::Wire(w);
  w(drawObject, "drawObject");
}

/// An awakened card stands in the list only when it has another name.
void SdCharCanvasController::OnStart() {
  FigureViewerPage::OnStart();
  const MasterDataPack& master = Master();
  std::vector<std::string> names;
  const auto add = [&](const std::string& name, const Row<m_Member>& card) {
    if (std::ranges::find(names, name) != names.end()) return;
    names.push_back(name);
    entries.push_back(card);
  };
  for (const m_Member& card : master.m_member) {
    if (card.member_category != 1) continue;
    const int base = card.member_id / 10 * 10;
    add(UtilString::Format("{0}({1})", base, card.name), Model::Member::GetMasterMember(base));
  }
  for (const m_Enemy& enemy : master.m_enemy) add(std::to_string(enemy.asset_id), nullptr);
  SetPoses(names);
}

Routine SdCharCanvasController::Bring(size_t entry) {
  const Row<m_Member> card = entries.at(entry);
  const bool isDrawn = card && SmallFigure::Knows(*card);
  drawObject->node->SetActive(isDrawn);
  if (isDrawn) drawObject->Show(*card);
  co_return;
}

std::vector<std::string> SdCharCanvasController::Faces() const {
  std::vector<std::string> names;
  if (!drawObject->node->IsActive()) return names;
  for (const char* name : GameConfig::SDChara::AnimationName) {
    if (drawObject->Clips()->states.contains(name)) names.emplace_back(name);
  }
  return names;
}

void SdCharCanvasController::ApplyFace(const std::string& name) { drawObject->Clips()->Play(name); }

}  // namespace Zeph::DbgScene
