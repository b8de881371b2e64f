/*
 * Binds a cell's button and image by name, and lets its owner set the tap's action and the
 * picture.
 */
#include "unplayed/partner/cell_ip.h"

#include <utility>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<CellIp> kind("CellIp");

}  // namespace

void CellIp::Wire(Wires& w) { w(button, "button")(image, "image"); }

void CellIp::SetButton(Action func) { OnTap(*button, *this, std::move(func)); }

void CellIp::SetIpImage(SpriteRef sprite) {
  // An image that was switched off shows again as soon as it gets a picture.
  image->SetEnabled(true);
  image->SetSprite(std::move(sprite));
}

}  // namespace Zeph
