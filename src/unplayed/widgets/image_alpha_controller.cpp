/*
 * Sets the node's Image to stay clear once, on waking, and adds an Image first if there is none.
 */
#include "unplayed/widgets/image_alpha_controller.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"

namespace Zeph {
namespace {

const Kind<ImageAlphaController> kind("ImageAlphaController");

}  // namespace

void ImageAlphaController::Awake() { node->GetOrAdd<Image>().SetStaysClear(true); }

}  // namespace Zeph
