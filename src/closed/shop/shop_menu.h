#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

/// What the stall offers beside stories. In this edition no player is led here: nobody has stones to pay with.
namespace Zeph::Shop {

enum class Menu { NONE = -1, RECOVERY = 1, EXTENSION = 2, EXTRA = 3, NUN = 4 };

/// A button of the menu, which names itself after what it leads to:
///
///   <button style="rich-row" is="Product" kind="2"/>
class Product : public Component {
 public:
  /// Its name follows.
  Property<Menu> Kind{Menu::NONE};

  /// Tells what was tapped.
  Stream<Menu> ObservableClick() const { return OnClickEvent; }
  /// An entry without a name keeps the one that the button has.
  void SetMenuName(Menu menu);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Signal<Menu> OnClickEvent;
};

// ---- more room for partners: asks how many stones to pay, asks to confirm, sends the request

void OpenUseItemModal();
void ConfirmMemberLimitUpModal(int consumeCount);

}  // namespace Zeph::Shop
