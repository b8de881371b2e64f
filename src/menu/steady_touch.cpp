#include "menu/steady_touch.h"

#include "engine/app.h"
#include "engine/scene/input.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

void SteadyTouch(BaseContentPage& page) {
  float& threshold = App::Get().input.dragThreshold;
  page.OnPageDestroy.Subscribe(page, [&threshold, before = threshold] { threshold = before; });
  threshold = PIXEL_DRAG_THRESHOLD;
}

}  // namespace Zeph
