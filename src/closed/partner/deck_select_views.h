#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "data/records/rows.h"
#include "ui/partners/partner_strips.h"

namespace engine {
class Group;
class Label;
}  // namespace engine

namespace Zeph {

class DeckParameterView;
class UnitIcon;
struct User_Member_Deck;

/// A deck, shown on strips or with all partners from head to foot. An empty place can be tapped, too.
class DeckSelectViewWholeBody : public DeckSelectViewNewUI {
 public:
  /// The view on strips, and the one from head to foot.
  Ref<Group> offParent, onParent;
  std::vector<Ref<RowPicture>> wholeBodies;

  /// Fades from one view to the other. The one that has faded out can't be tapped.
  void ChangeStatusState(bool showsWholeBodies);

  void Wire(Wires& w) override;

 protected:
  void ShowPlace(int place) override;
};

/// The same with the supporter beside it, and room for a warning.
class DeckSelectView : public DeckSelectViewWholeBody {
 public:
  Ref<PartnerStrip> support;
  Ref<Node> warningFrame;
  Ref<Label> warningFrameMsg;
  /// Only to be looked at, or with a supporter.
  bool isSupportDeck = false;

  /// Shows a deck without a warning. A tap and a hold tell the place, also of an empty one. Without either there
  /// are no buttons below it.
  void Setup(const User_Member_Deck& deck, const OnClicked& onClick, const OnClicked& onHold);
  void SetupSupport(const Row<User_Member>& supporter, Action click, Action hold = {});
  /// An empty text takes the message away.
  void SetWarningMessage(const std::string& message);
  const std::string& GetWarningMessage() const;
  bool IsAlert() const { return !GetWarningMessage().empty(); }
  /// The strips with their buttons, or everybody from head to foot, without a fade.
  void SetStatusDisplay(bool isEnable);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  OnClicked placeHeld;
  Subscription supportTapped;
  Action supportHeld;
};

/// A deck as cards, with its name and all that it can do.
class DeckSelectMultiView : public Component {
 public:
  using OnPlace = std::function<void(int)>;

  Ref<Label> txtDeckName;
  std::vector<Ref<UnitIcon>> unitIcons;
  Ref<DeckParameterView> deckParameter;

  /// Shows the edited deck when there is one; the values then tell what would change.
  void Setup(const Row<User_Member_Deck>& deck, const Row<User_Member_Deck>& edited, const OnPlace& onClick,
             const OnPlace& onHold);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
