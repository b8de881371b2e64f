#pragma once

#include "devtools/sample_rows_page.h"

namespace Zeph {

/// For developers: a list that shows each standard dialog, alone and one above the other.
class DialogSamplesPage : public SampleRowsPage {
 public:
  static constexpr const char* PAGE = "DialogSamples";

 protected:
  void OnStart() override;
};

}  // namespace Zeph
