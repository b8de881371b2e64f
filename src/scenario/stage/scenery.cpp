#include "engine/scene/camera.h"
#include "engine/scene/component.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "scenario/stage/standee.h"

namespace Zeph::Novel {
namespace {

/// All below is seen through the camera that stands in it.
class Scenery : public Component {
 public:
  void Wire(Wires&) override {
    Camera& camera = *Ref(node->GetFirstBelow<Camera>(true));
    camera.node->SetPosition({0, 0, -10 * Standee::unit});
    node->GetOrAdd<Layer>().SetCamera(camera);
  }
};

const Kind<Scenery> kind("Scenery");

}  // namespace
}  // namespace Zeph::Novel
