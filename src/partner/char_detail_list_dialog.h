#pragma once

#include <functional>
#include <string>
#include <vector>

#include "storylibrary/still_records.h"
#include "ui/dialogs/dialog_extension.h"

namespace engine {
class Label;
}

namespace Zeph {

class ScrollListController;
class UserMemberCustom;

namespace Partner {

/// The stills of a card, and how many of them the player has found.
class CharDetailListDialog : public DialogExtension {
 public:
  /// Tells which one is chosen, for the page "StillDetail".
  using Choose = std::function<void(StillDetailSceneArgs)>;

  Ref<Node> paper;
  Ref<Label> countNum;
  Ref<ScrollListController> scrollController;

  /// Asks for the player's stills first. Of a card without any it says how one gets there.
  static void Open(const UserMemberCustom& card, const Choose& choose);
  /// The stills of the routes that are open to the card, its present route first. A card that has finished all
  /// routes keeps those of its first one.
  static std::vector<StillData> FindStills(const UserMemberCustom& card);

  void Wire(Wires& w) override;

 private:
  void SetDataStillList(const std::string& partner, const std::vector<StillData>& stills, const Choose& choose);
};

}  // namespace Partner
}  // namespace Zeph
