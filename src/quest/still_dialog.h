#pragma once

#include <vector>

#include "quest/data_access.h"
#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
}

namespace Zeph {

class RowPicture;

namespace Quest {

/// The endings that the player has reached with a partner: one picture each.
class StillDialog : public BaseDialogContent {
 public:
  /// The pictures of the bad, the normal and the happy end.
  std::vector<Ref<RowPicture>> imgThumbnail;
  Ref<Button> btnOK;

  /// Makes the dialog without showing it.
  static Ref<StillDialog> Create(const CharaSelectData& partner);

  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void SetUp(const CharaSelectData& partner);
};

}  // namespace Quest
}  // namespace Zeph
