/*
 * Registers ObservableClickHandler under its name, for use in layouts.
 */
#include "ui/input/observable_click_handler.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<ObservableClickHandler> kind("ObservableClickHandler");

}  // namespace
}  // namespace Zeph
