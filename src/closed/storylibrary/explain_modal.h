#pragma once

#include "ui/dialogs/image_modal_base.h"

namespace Zeph {

/// Explains something in pictures that one turns forth and back. Their words are part of them.
class ExplainModal : public ImageModalBase {
 public:
  Ref<Button> BtnPrev;
  Ref<Button> BtnNext;
  /// Takes the place of BtnNext on the last page.
  Ref<Button> BtnOk;

  /// A group of m_asset_subtutorial. Without pictures it never appears.
  bool Init(int pageId, Action endCB);
  /// Counts as having read everything.
  void OnClickBackKey() override { End(); }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void SetPageView() override;
};

}  // namespace Zeph
