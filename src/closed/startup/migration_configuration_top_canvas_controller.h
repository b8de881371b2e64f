#pragma once

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

/// How one takes one's stories to another device, seen from the old one.
class MigrationConfigurationTopCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "MigrationConfigurationTop";

  Ref<Button> btnCommit, btnHelp;

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;

 private:
  void OpenHelp();
};

}  // namespace Zeph
