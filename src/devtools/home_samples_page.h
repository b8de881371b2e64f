#pragma once

#include <string>
#include <vector>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
class Toggle;
}  // namespace engine

namespace Zeph {

class HomeUIStateMachine;

/// For developers: how the parts of a home with news, presents and events appear, together and one by one.
class HomeSamplesPage : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "HomeSamples";

  Ref<HomeUIStateMachine> home;
  Ref<Button> btnFirst, btnReturn;
  /// By UI_TRIGGER.
  std::vector<Ref<Button>> triggers;
  Ref<Toggle> hasPresents;
  Ref<Label> told;

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "home_bg_002"; }
  void OnStart() override;
  void OnFadeComplete() override { Enter(); }

 private:
  void Enter();
};

}  // namespace Zeph
