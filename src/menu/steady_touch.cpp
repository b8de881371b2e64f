#include "menu/steady_touch.h"

#include "engine/scene/drag_threshold.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

void SteadyTouch(BaseContentPage& page) {
  page.OnPageDestory.Subscribe(page, [before = dragThreshold] { dragThreshold = before; });
  dragThreshold = PIXEL_DRAG_THRSEHOLD;
}

}  // namespace Zeph
