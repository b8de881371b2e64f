/*
 * Fills a banner with its picture and the time left. Both are worked out once, in SetData, so a
 * banner that stays on the screen needs another call to follow the clock.
 */
#include "closed/home/event_product.h"

#include "closed/home/event_data_banner_base.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/lists/row_picture.h"

namespace Zeph {
namespace {

const Kind<EventProduct> kind("EventProduct");

}  // namespace

void EventProduct::Wire(Wires& w) { w(timeText, "timeText")(banner, "banner")(btnDetail, "btnDetail"); }

void EventProduct::SetData(const EventDataBannerBase& event) {
  banner->Show("image/quest/event/" + (event.IsOpen() ? event.imgOnPath : event.imgOffPath));
  timeText->SetText(event.GetDiffTime());
}

}  // namespace Zeph
