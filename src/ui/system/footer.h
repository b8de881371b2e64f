#pragma once

#include <vector>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "ui/system/footer_tab.h"
#include "ui/widgets/badge_button.h"

namespace Zeph::System {

/// The five places of the game. The paper tab marks the one where the player is.
class Footer : public Component {
 public:
  using BtnType = FooterTab;

  Ref<Node> content;
  std::vector<BadgeButton> btns;
  Property<bool> visible;
  /// Tells a tapped tab, unless tabs are locked.
  Signal<BtnType> tapped;

  void OnFooterClick(BtnType type);
  void ReloadFooter() {}
  /// NUN marks none.
  void ShowPlace(BtnType type);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  std::vector<Ref<Node>> tabs;
  std::vector<Ref<Node>> marks;
  BtnType place = BtnType::NUN;
};

}  // namespace Zeph::System
