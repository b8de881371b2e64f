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
  /// A level, or how many there are.
  Ref<Label> txtCount;
  /// The card's own, and what lies on it when it is locked.
  Ref<Button> button;
  Ref<Node> iconLock, objFilter;

  /// Without a card nothing changes.
  void Display(const Row<User_Member>& owned);
  /// As anybody may have it.
  void Display(const Row<m_Member>& master);
  void SetTextLevel(int level);
  void SetTextAmount(int amount);
  /// In place of the action before.
  void SetButtonEvent(Action click);
  /// Neither locked nor dimmed.
  void Reset();

  void Wire(Wires& w) override;

 private:
  void Tell(const Row<m_Member>& master) const;

  Subscription tapped;
};

/// The sign and the level of one of the player's cards.
class MemberLevelView : public Component {
 public:
  Ref<Image> imgAttribute;
  Ref<Label> txtLevel;

  /// Nobody hides it.
  void Show(const Row<User_Member>& userMember);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
