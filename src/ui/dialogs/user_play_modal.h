#pragma once

#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace Zeph {

class NavigationTutorialComponent;

/// Shows one thing that the player tries himself; only doing it leads out.
class UserPlayModal : public BaseDialogContent {
 public:
  /// Takes the layout of what the player tries. False, and nothing is shown, when there is nothing to do in it.
  bool Init(const std::string& userPlayObjPath, Action endCB);

  void Appear() override;
  void OnClickBackKey() override {}

 private:
  Ref<NavigationTutorialComponent> dispUserPlayObj;
  Action endCallback;
};

}  // namespace Zeph
