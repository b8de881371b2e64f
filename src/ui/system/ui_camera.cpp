#include "ui/system/ui_camera.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const engine::Kind<UICamera> kind("UICamera");

}  // namespace
}  // namespace Zeph
