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

/// A deck on strips, or with everybody from head to foot; beside it who helps. An empty place can be tapped, too.
class DeckSelectView : public DeckSelectViewNewUI {
 public:
  /// The strips, and those who stand before them.
  Ref<Group> offParent, onParent;
  std::vector<Ref<RowPicture>> wholeBodies;
  Ref<PartnerStrip> support;
  Ref<Node> warningFrame;
  Ref<Label> warningFrameMsg;

  /// The one fades into the other.
  void ChangeStatusState(bool showsWholeBodies);
  void SetupSupport(const Row<User_Member>& supporter, Action click);
  /// An empty one goes.
  void SetWarningMessage(const std::string& message);

  void Wire(Wires& w) override;

 protected:
  void ShowPlace(int place) override;

 private:
  Subscription supportTapped;
};

/// A deck as cards, with its name and all that it can do.
class DeckSelectMultiView : public Component {
 public:
  using OnPlace = std::function<void(int)>;

  Ref<Label> txtDeckName;
  std::vector<Ref<UnitIcon>> unitIcons;
  Ref<DeckParameterView> deckParameter;

  /// With an edited deck its cards lie there, and the values tell what would change.
  void Setup(const Row<User_Member_Deck>& deck, const Row<User_Member_Deck>& edited, const OnPlace& onClick,
             const OnPlace& onHold);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
