/*
 * Shows or hides the one node that marks an event with more points; the caller decides when, as
 * nothing is remembered here.
 */
#include "closed/home/event_point_up_view.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<EventPointUpView> kind("EventPointUpView");

}  // namespace

void EventPointUpView::Wire(Wires& w) { w(imgLevelObject, "imgLevelObject"); }

void EventPointUpView::SetView(bool isPointUp) { imgLevelObject->SetActive(isPointUp); }

}  // namespace Zeph
