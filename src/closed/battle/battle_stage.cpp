/*
 * Lets two buttons choose a step from a table of turns and a third play it with all fighters.
 * BattleStage::Lead makes a StepAction for the chosen index; its calls reach the fighters, who
 * look up their side's part under the same index and play clips or go a way. A fighter counts as
 * busy until he is back in his idle clip, and that is what ends the step. The table, Act and
 * chosen therefore share one numbering.
 */
#include "closed/battle/battle_stage.h"

#include <array>
#include <string>

#include "core/util_random.h"
#include "data/tables/partners.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Battle {
namespace {

using GameConfig::SDChara::AnimIndex;

const Kind<Fighter> fighterKind("Fighter");
const Kind<BattleStage> stageKind("BattleStage");

const std::string idle = GetAnimationName(AnimIndex::IDLE);

/// What one side does in a step: clips one after the other, or a way to go.
struct Part {
  std::vector<AnimIndex> clips;
  // If it is set, the clips are not looked at. With neither, as in rest, the figure goes on with
  // what he does.
  const char* way = nullptr;
};
// These parts must stand above turns, which copies them while it is initialised.
const std::vector<AnimIndex> strike{AnimIndex::ATK_READY, AnimIndex::ATK, AnimIndex::ATK_END};
// In isHit, DAMAGE comes second, as ATK does in strike.
const Part rest, come{{}, "Come"}, approach{{}, "Approach"}, isHit{{AnimIndex::ATK_READY, AnimIndex::DAMAGE}};

/// In the order of Act.
struct Turn {
  const char* name;
  Part heroes, villain;
};
// The index is the value of the Act: at 7 the heroes play strike and the villain isHit. A new Act
// needs its entry at the same place. A missing last entry would leave a null name, from which Lead
// can't make a string.
const std::array<Turn, 15> turns{{{"はじまり", rest, rest},
                                  {"待つ", rest, rest},
                                  {"跳ぶ", {{AnimIndex::JUMP}}, {{AnimIndex::JUMP}}},
                                  {"味方が来る", come, rest},
                                  {"位置につく", approach, rest},
                                  {"相手が来る", rest, come},
                                  {"味方の特技", {{AnimIndex::SP1}}, isHit},
                                  {"味方の攻撃", {strike}, isHit},
                                  {"味方の負け", {{AnimIndex::LOSE}}, {{AnimIndex::WIN}}},
                                  {"相手の攻撃", isHit, {strike}},
                                  {"相手の負け", {{AnimIndex::JUMP}}, {{AnimIndex::LOSE}}},
                                  {"つぎの勝負", come, come},
                                  {"回復", rest, rest},
                                  {"おわり", {{AnimIndex::WIN}}, rest},
                                  {"相手の特技", isHit, {{AnimIndex::SP1}}}}};

GameConfig::Enemy::Attribute AttributeOf(const Row<m_Member>& card) {
  return static_cast<GameConfig::Enemy::Attribute>(card ? Model::Member::GetAttributeId(card->attribute) : 0);
}

}  // namespace

// ---------------------------------------------------------------- one who fights

void Fighter::Wire(Wires& w) {
  CharDetailCharacter::Wire(w);
  w(number, "number").Set(heal, "heal").Set(isVillain, "villain").Set(pace, "pace");
}

void Fighter::Awake() {
  CharDetailCharacter::Awake();
  // The other methods use the Animator without a check, so it has to sit on the fighter's own
  // node.
  place = node->Get<Animator>();
}

void Fighter::SetUp(Act act) {
  const Turn& turn = turns.at(static_cast<size_t>(act));
  const Part& part = isVillain ? turn.villain : turn.heroes;
  // Healing has no clips for either side, so the number's own animation is what keeps the heroes
  // busy in this step.
  if (act == Act::HeroHeal && !isVillain) ShowNumber(heal);
  if (part.way) {
    PlayAnimation(GetAnimationName(AnimIndex::RUN), true, pace);
    place->Play(part.way);
  } else if (!part.clips.empty()) {
    PlayFrom(part.clips, 0);
  }
}

// Plays one clip and lets its end call this again for the next. With strike, next runs 0, 1, 2,
// and at 3 the idle clip follows, which tells Play that he is done. The callback keeps a reference
// to clips, so they must outlive the animation; those in turns do.
void Fighter::PlayFrom(const std::vector<AnimIndex>& clips, size_t next) {
  if (next == clips.size()) return PlayAnimation(idle, true);
  PlayAnimation(GetAnimationName(clips[next]), false, pace, [this, &clips, next] { PlayFrom(clips, next + 1); });
}

// Busy while he is on his way or a number is shown, or while any clip but idle plays. Without a
// skeleton only the Animator counts.
bool Fighter::Play(Act) { return place->IsPlaying() || (SkeletonRoot && SkeletonRoot->Current() != idle); }

/// He has gone his way.
bool Fighter::OnEvent(std::string_view event) {
  if (event != "OnArrived") return false;
  // The run was started without an end of its own. Without this change to idle, Play would stay
  // true and the step would never finish.
  PlayAnimation(idle, true);
  return true;
}

void Fighter::ShowDamage() { ShowNumber(GetAttrFont(opponent)); }

void Fighter::ShowNumber(Color color) {
  // A random number for show; no strength or health is reckoned.
  number->SetText(std::to_string(UtilRandom::Range(10, 1000)));
  number->SetColor(color);
  place->Play("Number");
}

// ---------------------------------------------------------------- all of them

void BattleStage::Wire(Wires& w) {
  w(fighters, "fighter")(btnPlay, "btnPlay")(btnPrev, "btnPrev")(btnNext, "btnNext")(told, "told");
}

void BattleStage::Awake() {
  OnTap(*btnPrev, *this, [this] { Choose(chosen - 1); });
  OnTap(*btnNext, *this, [this] { Choose(chosen + 1); });
  OnTap(*btnPlay, *this, [this] {
    // A tap during a step is ignored, so there is one Lead at a time. The other two buttons go on
    // working meanwhile.
    if (!leading.IsRunning()) StartRoutine(leading, Lead());
  });
  Choose(0);
}

void BattleStage::Setup(const Model::Member::Cards& members) {
  std::vector<Row<m_Member>> cards;
  for (size_t i = 0; i < fighters.size(); ++i) {
    // Every fighter gets an entry, an empty one where the deck is too short or has a gap. All are
    // needed before the next loop, which looks at the first and the last card from the start.
    cards.push_back(i < members.size() && members[i] ? Model::Member::GetMasterMember(*members[i]) : nullptr);
  }
  for (size_t i = 0; i < fighters.size(); ++i) {
    const Ref<Fighter> fighter = fighters[i];
    // The villain is struck by the first hero's attribute, the heroes by that of the last card.
    // This fits only if the fighter wired last is the villain.
    fighter->opponent = AttributeOf(fighter->isVillain ? cards.front() : cards.back());
    if (!cards[i]) {
      fighter->Uninitialize();
      continue;
    }
    // One of them raises a sign when he is tapped, in place of what he would do; a tap on the sign takes it down.
    const Action raise = [fighter] { fighter->SetBadge(true); }, takeDown = [fighter] { fighter->SetBadge(false); };
    i == 1 ? fighter->Initialize(*cards[i], raise, takeDown) : fighter->Initialize(*cards[i]);
  }
}

void BattleStage::Choose(int next) {
  const int count = static_cast<int>(turns.size());
  // Goes round at both ends: of 15 turns, -1 becomes 14 and 15 becomes 0. Adding the count first
  // keeps the remainder from being negative.
  chosen = (next + count) % count;
  btnPlay->SetNote(turns.at(chosen).name);
}

Routine BattleStage::Lead() {
  StepAction step(static_cast<Act>(chosen));
  // A copy, since chosen moves on below and may be changed by the buttons while the step runs.
  const std::string name = turns.at(chosen).name;
  step.ObservableAct.Subscribe(*this, [this, name](StepAction::Step now) {
    told->SetText(now == StepAction::Step::TEAR_DOWN ? "みんな、おわりました。" : name);
  });
  // Step and name already hold the present choice, so the button can offer the next one. Tapping
  // it again and again leads through the whole table.
  Choose(chosen + 1);
  step.SetUp();
  while (!step.IsFinished()) {
    co_await NextFrame();
    step.Play();
  }
  step.TearDown();
}

}  // namespace Zeph::Battle
