#pragma once

#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class BaseContentPage;

/// For developers: the gear at home. Its menu opens their pages, and gives or takes partners. Players never see it.
class HomeDbgMenu : public Component {
 public:
  Ref<Button> btnOpen;
  /// Hides the menu again: a tap beside what it offers.
  Ref<Button> btnClose;
  Ref<Node> menu;
  /// Each is called like the page that it opens.
  std::vector<Ref<Button>> btnPages;
  /// Takes a picture of this page along.
  Ref<Button> btnBugReport;
  Ref<Button> btnPertnerAdd, btnPertnerDelete;
  Ref<Label> told;

  /// Shows the gear, and moves on from this page.
  void Initialize(BaseContentPage& page);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  /// The player's lists follow what was written.
  void ReadPartners();
};

}  // namespace Zeph
