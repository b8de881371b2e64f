#include "ui/partners/battle_steps.h"

#include <algorithm>
#include <string>

#include "core/config/sd_chara.h"
#include "core/util_random.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/partners/small_figure.h"

namespace Zeph::Battle {
namespace {

using GameConfig::SDChara::AnimIndex;

const Kind<BaseCharacterAction> fighterKind("BaseCharacterAction");
const Kind<StepAction> stepKind("StepAction");

const std::string idle = GetAnimationName(AnimIndex::IDLE);

/// In the order of the steps. Who is healed stands still.
struct Role {
  const char* name;
  std::vector<AnimIndex> clips;
};
const std::array<Role, 8> roles{{{"入場", {AnimIndex::RUN}},
                                 {"跳躍", {AnimIndex::JUMP}},
                                 {"攻撃", {AnimIndex::ATK_READY, AnimIndex::ATK, AnimIndex::ATK_END}},
                                 {"特技", {AnimIndex::SP1}},
                                 {"被弾", {AnimIndex::DAMAGE}},
                                 {"回復", {AnimIndex::IDLE}},
                                 {"勝利", {AnimIndex::WIN}},
                                 {"敗北", {AnimIndex::LOSE}}}};

}  // namespace

// ---------------------------------------------------------------- one who fights

void BaseCharacterAction::Wire(Wires& w) {
  w(figure, "figure")(number, "number").Set(heal, "heal");
  constexpr std::array names{"damage", "damageR", "damageB", "damageG", "damageY", "damageM"};
  for (size_t i = 0; i < names.size(); ++i) w.Set(damage[i], names[i]);
}

void BaseCharacterAction::Awake() { place = node->Get<Animator>(); }

void BaseCharacterAction::SetUp(Act act) {
  if (!figure->IsSomebody()) return;
  Animator& clips = *figure->Clips();
  const auto& all = roles.at(static_cast<size_t>(act)).clips;
  clips.Play(GetAnimationName(all.front()));
  for (size_t i = 1; i < all.size(); ++i) clips.Queue(GetAnimationName(all[i]));
  if (act == Act::HeroEntry) return place->Play("HeroEntry");  // he runs until he is there
  clips.Queue(idle);
}

bool BaseCharacterAction::OnEvent(std::string_view event) {
  if (event != "OnEntered") return false;
  figure->Clips()->Play(idle);
  return true;
}

bool BaseCharacterAction::IsAnimPlaying() const {
  return place->IsPlaying() || (figure->IsSomebody() && figure->Clips()->Current() != idle);
}

void BaseCharacterAction::ShowNumber(int amount, Color color) {
  number->SetText(std::to_string(amount));
  number->SetColor(color);
  place->Play("Number");
}

// ---------------------------------------------------------------- all of them

void StepAction::Wire(Wires& w) { w(next, "next")(fighters, "fighters"); }

void StepAction::Awake() {
  ShowName();
  next->clicked.Subscribe(*this, [this] {
    if (!IsRun()) StartRoutine(playing, Play());
  });
}

void StepAction::ShowName() { next->SetText(roles[step].name); }

Routine StepAction::Play() {
  for (const auto& fighter : fighters) SetUp(*fighter);
  co_await Until([this] {
    return std::ranges::none_of(fighters, [](const auto& fighter) { return fighter->IsAnimPlaying(); });
  });
  step = (step + 1) % roles.size();
  ShowName();
}

void StepAction::SetUp(BaseCharacterAction& fighter) {
  const auto now = static_cast<Act>(step);
  fighter.SetUp(now);
  const int amount = UtilRandom::Range(10, 1000);
  if (now == Act::HeroHeal) fighter.ShowHeal(amount);
  if (now == Act::VillainAtk) fighter.ShowDamage(amount, attribute++ % 6);
}

}  // namespace Zeph::Battle
