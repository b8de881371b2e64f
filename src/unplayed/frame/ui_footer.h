#pragma once

#include <vector>

#include "engine/widgets/button.h"
#include "unplayed/frame/ui_header.h"

namespace Zeph {

/// The footer of a main scene: a button for each of its places.
class UIFooter : public UIHeader {
 public:
  /// In the order of the buttons.
  enum class BtnType { HOME = 0, PARTNER = 1, GACHA = 2, SHOP = 3, FRIEND = 4, MENU = 5, NUN = 6 };

  std::vector<Ref<Button>> btns;

  void OnClick(BtnType type) { subject.Emit(type); }
  Stream<BtnType> OnClickAsObservable() const { return subject; }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Signal<BtnType> subject;
};

}  // namespace Zeph
