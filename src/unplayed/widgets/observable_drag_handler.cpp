/*
 * Registers the component by name for use in templates.
 */
#include "unplayed/widgets/observable_drag_handler.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<ObservableDragHandler> kind("ObservableDragHandler");

}  // namespace
}  // namespace Zeph
