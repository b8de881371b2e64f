#pragma once

#include "devtools/sample_rows_page.h"

namespace Zeph {

/// For developers: what belongs to quests and has no page in this edition.
class QuestSamplesPage : public SampleRowsPage {
 public:
  static constexpr const char* PAGE = "QuestSamples";

 protected:
  void OnStart() override;

 private:
  void AddEvents();
  void AddBanners();
};

}  // namespace Zeph
