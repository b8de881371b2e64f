// Drafted by tools/records. The next run replaces this file, or deletes it.
#pragma once

#include "ItemBase.h"

namespace Zeph {

struct m_Item : ItemBase {};

}  // namespace Zeph
