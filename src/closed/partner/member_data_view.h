#pragma once

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph {

class MemberThumbnailView;
struct User_Member;
struct m_Member;

/// A partner's card and what it can do at its best. A layout may do without any of these.
class MemberDataView : public Component {
 public:
  Ref<MemberThumbnailView> card;
  Ref<Label> txtMemberName, txtAttackMax, txtHealMax, txtHpMax;
  Ref<Label> txtBattleSkillName, txtBattleSkillDetail, txtLeaderSkillName, txtLeaderSkillDetail;
  /// Shows a level or an amount.
  Ref<Label> txtCount;
  /// The button on the card, and what covers a locked one.
  Ref<Button> button;
  Ref<Node> iconLock, objFilter;

  /// Shows one of the player's cards. Without a card nothing changes.
  void Display(const Row<User_Member>& owned);
  /// Shows a card of the tables, whether or not the player has it.
  void Display(const Row<m_Member>& master);
  void SetTextLevel(int level);
  void SetTextAmount(int amount);
  /// Replaces the former action.
  void SetButtonEvent(Action click);
  /// Shows the card neither locked nor dimmed.
  void Reset();

  void Wire(Wires& w) override;

 private:
  void Fill(const Row<m_Member>& master) const;

  Subscription tapped;
};

/// The sign and the level of one of the player's cards.
class MemberLevelView : public Component {
 public:
  Ref<Image> imgAttribute;
  Ref<Label> txtLevel;

  /// No card hides the view.
  void Show(const Row<User_Member>& userMember);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
