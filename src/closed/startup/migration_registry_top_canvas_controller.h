#pragma once

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

class InputFieldController;

/// On the new device: the old one's code and password bring one's stories.
class MigrationRegistryTopCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "MigrationRegistryTop";

  Ref<Button> btnOk, btnCancel;
  Ref<InputFieldController> inputIdController, inputPassWordController;

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;

 private:
  void Verify() const;
};

}  // namespace Zeph
