/*
 * Registers the component by name and wires its two sizes under their field names.
 */
#include "engine/widgets/layout_element.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace engine {
namespace {

const Kind<LayoutElement> kind("LayoutElement");

}  // namespace

void LayoutElement::Wire(Wires& w) { w.Set(minimum, "minimum").Set(preferred, "preferred"); }

}  // namespace engine
