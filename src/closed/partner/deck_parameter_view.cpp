/*
 * Shows what a deck adds up to, namely attack by attribute, HP, healing and cost, and marks what
 * an edit would change. Setup only stores the two decks; UpdateInfo reads their partners, lets
 * Member build the sums and hands each new value with the present one to an UpDownParameter. Setup
 * therefore comes first, and alone it changes nothing on the screen. The cost takes a path of its
 * own, as it is measured against the player's rank and not against the present deck.
 */
#include "closed/partner/deck_parameter_view.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "data/tables/user.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"

namespace Zeph {
namespace {

using Model::Member;

const Kind<UpDownParameter> upDownKind("UpDownParameter");
const Kind<DeckParameterView> kind("DeckParameterView");

constexpr const char* MESSAGE_PARAM_UP_COLOR = "<color=#158d15ff>{0}</color>";
constexpr const char* MESSAGE_PARAM_DOWN_COLOR = "<color=#ea1515ff>{0}</color>";

constexpr size_t limitPlaces = 4;
constexpr float bobbing = 3;
constexpr double bobTime = 0.4;

/// What the deck's rank allows; none as long as nothing says so.
Row<m_User_Exp> Rank() {
  const GameManager& game = *GameManager::Instance();
  const Row<User_Status> player = game.user->user_status.At(0);
  return player ? game.master->m_user_exp.Find(&m_User_Exp::rank, player->rank) : nullptr;
}

Member::Cards WhoStandsIn(const Row<User_Member_Deck>& deck) {
  return deck ? Member::GetUserMembers(*deck) : Member::Cards();
}

}  // namespace

// ---------------------------------------------------------------- one value

void UpDownParameter::Wire(Wires& w) { w(txtValue, "txtValue")(goUp, "goUp")(goDown, "goDown"); }

void UpDownParameter::Show(int value, int now, int bonus) {
  const UpDownType type = value > now ? UpDownType::UP : value < now ? UpDownType::DOWN : UpDownType::NONE;
  // The bonus joins only the printed number, after the comparison: a value of 1200 against 1000
  // with a bonus of 50 reads 1250 in green, and equal values stay plain whatever the bonus.
  txtValue->SetText(SetTextColor(type, std::to_string(value + bonus)));
  SetUpDownIcon(type);
}

std::string UpDownParameter::SetTextColor(UpDownType type, const std::string& text) {
  if (type == UpDownType::NONE) return text;
  return UtilString::Format(type == UpDownType::UP ? MESSAGE_PARAM_UP_COLOR : MESSAGE_PARAM_DOWN_COLOR, text);
}

void UpDownParameter::SetUpDownIcon(UpDownType type) {
  // Has to come before the return for NONE, or the bobbing of an earlier call would run on.
  App::Get().tweens.Cancel(*this);
  goUp->SetActive(type == UpDownType::UP);
  goDown->SetActive(type == UpDownType::DOWN);
  if (type == UpDownType::NONE) return;
  const Ref<Node> arrow = type == UpDownType::UP ? goUp : goDown;
  const auto bob = [arrow](float height) { arrow->SetAnchoredPosition({0, height}); };
  App::Get().tweens.Value(*this, -bobbing, bobbing, bobTime, bob).With(Ease::InOutSine).BackAndForth();
}

// ---------------------------------------------------------------- all of them

void DeckParameterView::Wire(Wires& w) {
  for (size_t i = 0; i < goAttack.size(); ++i) w(goAttack[i], "attack" + std::to_string(i + 1));
  w(goHp, "goHp")(goHeal, "goHeal")(txtCost, "txtCost");
}

void DeckParameterView::Setup(Row<User_Member_Deck> deck, Row<User_Member_Deck> edited) {
  userMemberDeck = std::move(deck);
  editMemberDeck = std::move(edited);
}

void DeckParameterView::UpdateInfo(const Row<User_Member>& supporter, int hpBonus) {
  Member::Cards now = WhoStandsIn(userMemberDeck);
  const Member::Cards shown = editMemberDeck ? WhoStandsIn(editMemberDeck) : now;
  // Added after the copy for the cost was taken, so he counts in the strength alone. Without an
  // edited deck both sides of the comparison are this same list, and no arrow appears.
  now.push_back(supporter);
  const Member::Cards& strong = editMemberDeck ? shown : now;

  std::vector<int> attacks(goAttack.size()), attacksNow(goAttack.size());
  Member::GetTotalAttack(strong, attacks);
  Member::GetTotalAttack(now, attacksNow);
  for (size_t i = 0; i < goAttack.size(); ++i) goAttack[i]->Show(attacks[i], attacksNow[i]);
  goHp->Show(Member::GetTotalHp(strong), Member::GetTotalHp(now), hpBonus);
  goHeal->Show(Member::GetTotalHeal(strong), Member::GetTotalHeal(now));
  ShowCost(Member::GetTotalCost(shown));
}

void DeckParameterView::ShowCost(int cost) {
  const Row<m_User_Exp> rank = Rank();
  std::string limit = rank ? std::to_string(rank->cost) : "";
  // Fills the limit up to four places from the left: 60 gets two spaces before it. The inner min
  // keeps the unsigned subtraction from wrapping round when the limit has more than four digits.
  limit.insert(0, limitPlaces - std::min(limitPlaces, limit.size()), ' ');
  const std::string text = rank ? UtilString::Format("{0}/{1}", cost, limit) : std::to_string(cost);
  // A cost equal to the limit still fits: 60 of 60 is plain, 61 turns red.
  const bool isTooMuch = rank && rank->cost < cost;
  using Type = UpDownParameter::UpDownType;
  txtCost->SetText(UpDownParameter::SetTextColor(isTooMuch ? Type::DOWN : Type::NONE, text));
}

}  // namespace Zeph
