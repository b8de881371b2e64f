#pragma once

#include "devtools/sample_rows_page.h"

namespace Zeph {

/// For developers: ways between pages that players don't take.
class PageSamplesPage : public SampleRowsPage {
 public:
  static constexpr const char* PAGE = "PageSamples";

 protected:
  void OnStart() override;
};

}  // namespace Zeph
