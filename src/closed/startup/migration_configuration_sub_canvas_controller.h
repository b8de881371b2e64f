#pragma once

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class InputFieldController;

/// The code under which another device finds one's stories, and a password for it.
class MigrationConfigurationSubCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "MigrationConfigurationSub";

  static constexpr int PASS_WORD_MIN_NUM = 8;
  static constexpr int PASS_WORD_MAX_NUM = 32;

  Ref<Button> btnCopy, btnCommit;
  Ref<Label> txtMigrationCode;
  Ref<InputFieldController> inputController;

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void Copy() const;
  void Commit() const;
};

}  // namespace Zeph
