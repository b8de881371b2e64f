// Drafted by tools/records. The next run replaces this file, or deletes it.
#pragma once

#include "data/records/record.h"

namespace Zeph {

RECORD(m_Lamp, {
  int lamp_id = 0;  // from 1
  uint64_t keeper_id = 0;
  int height = -1;
  int64_t depth = -1;
  int friend_ = 0;
  std::string name{};  // first int second = 0;
});

}  // namespace Zeph
