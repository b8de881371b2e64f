/*
 * Slides a small window out of the header and back, and fills it with the experience missing to
 * the next rank. The node is active only from Show until the end of Hide's slide.
 */
#include "unplayed/widgets/main_status_info.h"

#include <algorithm>

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"

namespace Zeph {
namespace {

const Kind<MainStatusInfo> kind("MainStatusInfo");
constexpr float shownAt = -33;

}  // namespace

void MainStatusInfo::Wire(Wires& w) { w(trans, "trans")(txtNum, "txtNum").Set(time, "time"); }

void MainStatusInfo::SetEnable(bool isShown) { trans->SetActive(isShown); }

void MainStatusInfo::Show() {
  SetEnable(true);
  // A Hide still under way would otherwise go on moving the same node.
  App::Get().tweens.Cancel(*trans);
  App::Get().tweens.Move(*trans, {0, shownAt, 0}, time).With(Ease::OutSine);
}

void MainStatusInfo::Hide() {
  App::Get().tweens.Cancel(*trans);
  App::Get().tweens.Move(*trans, {}, time).OnEnd([this] { SetEnable(false); });
}

void MainStatusInfo::ReloadHeader() {
  const GameManager& game = *GameManager::Instance();
  const Row<User_Status> player = game.userInfo->UserStatus();
  const auto& ranks = game.master->m_user_exp;
  if (!player || ranks.empty()) return;
  const auto next = static_cast<size_t>(player->rank);
  // The rank itself is the index of the next row: with three rows, rank 3 is past the end.
  if (next >= ranks.size()) return txtNum->SetText("上限です。");
  const uint64_t needed = ranks[next].exp;
  // These are unsigned, so min keeps 100 needed with 120 gathered at 0.
  txtNum->SetText(std::to_string(needed - std::min(needed, player->exp)) + "EXP");
}

}  // namespace Zeph
