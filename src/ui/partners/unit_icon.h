#pragma once

#include <functional>
#include <set>
#include <vector>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

class MemberThumbnailView;
struct UnitIconData;
struct User_Member;

/// A place for a card in a list or a deck, that can be tapped and held. It needs its layout, and then what lies
/// there:
///
///   <use name="unitIcon" template="partners/UnitIcon" at="20 220"/>
///
///   unitIcon->UpdateData(UnitIconData(card));  // without a card: the empty place
///   unitIcon->SetEvents(chooseCard, openCard);
class UnitIcon : public Component {
 public:
  /// What may be marked on a card. The marks lie in partners/UnitMarks, each under its name, and come with the
  /// first one that is needed.
  enum class IconType {
    DECK_IN,
    SAME_PARTNER,
    COST_OVER,
    LOCK,
    FAVORITE,
    REMOVE,
    BASE,
    N,
    SKILL_LEVEL_UP,
    SKILL_LEVEL_UP_CONFIRM,
    OVERLIMIT,
    TRAINING_OVER,
    SELECTED,
    UNABLE_SELECT,
    BATTLE_MEMBER,
    REPLACE,
    BATTLE_NUMBER,
    FORMATION_SELECTING,
    SECRET,
    AWAKENING,
    AWAKENING_FRAME,
    MAX,
  };
  /// Gets the card that lies there.
  using Event = std::function<void(const Row<User_Member>&)>;

  Ref<Button> btnIcon;
  Ref<MemberThumbnailView> card;
  /// Where nobody lies; and what lies there when a tap takes somebody out of his deck.
  Ref<Node> empty, takesOut;

  void UpdateData(const UnitIconData& place);
  /// A hold that does something isn't told as a click when the finger lets go.
  void SetEvents(Event onClick, Event onHold);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void ShowMarks(const UnitIconData& place);
  void SetActive(IconType type, bool on);
  void SetSelectingNumber(int number);
  void SetBattleNumber(int number);

  Row<User_Member> userMember;
  Event callbackClick, callbackHold;
  bool isHeld = false;
  std::vector<Ref<Node>> icons;  // by IconType
};

struct UnitIconData {
  UnitIconData() = default;
  explicit UnitIconData(Row<User_Member> owned) : validIcon(true), userMember(std::move(owned)) {}

  /// False for a blank place that only fills the last row of a list.
  bool validIcon = false;
  Row<User_Member> userMember;
  std::set<UnitIcon::IconType> marks;
  /// The numbers on a card that is marked as selected, and on one that fights; below 1 none is shown.
  int selectingNumber = 0, battleNumber = 0;
  /// Hides the lock of a locked card.
  bool isLockUndisplay = false;
  /// The cell without a card that takes somebody out of his deck.
  bool isFormationRemove = false;
};

}  // namespace Zeph
