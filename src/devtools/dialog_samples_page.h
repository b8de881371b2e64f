#pragma once

#include "devtools/sample_rows_page.h"

namespace Zeph {

/// For developers: a list that shows each dialog, alone and one above the other, what covers a page while the game
/// waits or has failed, and what the stall would sell beside stories.
class DialogSamplesPage : public SampleRowsPage {
 public:
  static constexpr const char* PAGE = "DialogSamples";

 protected:
  void OnStart() override;
  void OnClickBackKey() override;

 private:
  void AddProducts();
  void ShowTips();
  void ShowCompany();

  Ref<Node> company;
};

}  // namespace Zeph
