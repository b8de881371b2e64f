#pragma once

#include <array>
#include <string>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

struct User_Member;
struct User_Member_Deck;

/// One value of a deck. A bobbing arrow tells that it would rise or fall.
class UpDownParameter : public Component {
 public:
  enum class UpDownType { NONE, UP, DOWN };

  Ref<Label> txtValue;
  Ref<Node> goUp, goDown;

  /// Shows the value that the deck would have, compared with what it has now. The bonus doesn't count in that.
  void Show(int value, int now, int bonus = 0);
  void SetUpDownIcon(UpDownType type);
  static std::string SetTextColor(UpDownType type, const std::string& text);

  void Wire(Wires& w) override;
};

/// What the partners of a deck can do together.
class DeckParameterView : public Component {
 public:
  std::array<Ref<UpDownParameter>, 5> goAttack;  // from the attribute 1 on
  Ref<UpDownParameter> goHp, goHeal;
  Ref<Label> txtCost;

  /// Shows the edited deck when there is one, compared with the present one.
  void Setup(Row<User_Member_Deck> deck, Row<User_Member_Deck> edited = {});
  /// The supporter adds to the present deck without raising its cost.
  void UpdateInfo(const Row<User_Member>& supporter = {}, int hpBonus = 0);

  void Wire(Wires& w) override;

 private:
  void ShowCost(int cost);

  Row<User_Member_Deck> userMemberDeck, editMemberDeck;
};

}  // namespace Zeph
