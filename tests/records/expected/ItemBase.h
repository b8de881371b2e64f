// Drafted by tools/records. The next run replaces this file, or deletes it.
#pragma once

#include "data/records/record.h"

namespace Zeph {

RECORD(ItemBase, {
  int item_id = 0, item_category = 0;
  std::string name{}, about{};
  int limit_amount = 0, param1 = 0, param2 = 0, param3 = 0;
  std::string open_date{}, close_date{};
});

}  // namespace Zeph
