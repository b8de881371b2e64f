// Drafted by tools/records. The next run replaces this file, or deletes it.
#pragma once

#include "data/records/record.h"

namespace Zeph {

RECORD(m_Event_Item, {
  int item_id = 0;
  int event_id = 0;
});

}  // namespace Zeph
