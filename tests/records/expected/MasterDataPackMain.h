// Drafted by tools/records. The next run replaces this file, or deletes it.
#pragma once

#include "data/records/table_set.h"
#include "m_Lamp.h"
#include "m_Item.h"
#include "m_Event_Item.h"

namespace Zeph {

struct MasterDataPackMain : TableSet {
  TABLE(m_Lamp, m_lamp);
  TABLE(m_Item, m_item);
  TABLE(m_Event_Item, m_event_item);
};

}  // namespace Zeph
