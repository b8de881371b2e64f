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

/// For developers: how a home comes in that has news, presents and events, as a whole and part by part.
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
