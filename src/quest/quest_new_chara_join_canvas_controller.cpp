#include "quest/quest_new_chara_join_canvas_controller.h"

#include <cmath>
#include <numbers>
#include <vector>

#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "quest/data_access.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "startup/download_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/member_figure.h"

namespace Zeph::Quest::NewCharaJoin {
namespace {

const Kind<ShootingStar> starKind("ShootingStar");
const Kind<CanvasController> kind("NewCharaJoinCanvasController");

constexpr double flightSeconds = 4;
constexpr double waitSeconds = 3;

}  // namespace

// ---------------------------------------------------------------- the star

void ShootingStar::Wire(Wires& w) { w(pathObj, "pathObj")(star, "star").Set(delay, "delay"); }

void ShootingStar::Start() {
  std::vector<Vec3> path;
  for (const auto& mark : pathObj->Children()) path.push_back(mark->Position());
  if (path.empty()) return;
  path.push_back(path.front());
  const auto fly = [this, path](float share) {
    const Vec3 place = Through(path, share), way = place - star->Position();
    star->SetPosition(place);
    star->SetRotation({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
  };
  App::Get().tweens.Value(*this, 0, 1, flightSeconds, fly).After(delay);
}

// ---------------------------------------------------------------- the page

void CanvasController::Wire(Wires& w) { w(charaName, "charaName")(charaImg, "charaImg")(click, "click"); }

void CanvasController::OnStart() {
  OnTap(*click, *this, [this] { OnClick(); });
  StartRoutine(Come());
}

/// The page appears with him, or without a figure that can't be read.
Routine CanvasController::Come() {
  const auto partner = DataAccess::GetActiveMainChara();
  charaName->SetText(partner ? partner->name : "");
  if (partner) co_await charaImg->Show(Model::Member::GetMasterMember(partner->member_id), "smile");
  StartFadeInEffect();
}

/// The first tap counts.
void CanvasController::OnClick() {
  click->SetEnabled(false);
  App::Get().timers.After(*this, waitSeconds, [this] { GoOn(); });
}

void CanvasController::GoOn() {
  const auto [way, isResume] = GetArgs<Args>();
  if (!isResume) {
    return GoTo<CharaSelect::CharaSelectCanvasController>({.type = CharaSelect::CharaSelectType::NOVEL_END});
  }
  CommonDialog::OkOnly("", "再開したストーリーが終了しました\nトップページに戻ります",
                       WhileThere(*this, [this, way = way] { GoTo<DownloadCanvasController>(way); }));
}

}  // namespace Zeph::Quest::NewCharaJoin
