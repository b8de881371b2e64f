#include "engine/render/camera.h"
#include "engine/render/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "scenario/stage/aspect_adjuster.h"
#include "scenario/stage/standee.h"

namespace Zeph::Novel {
namespace {

/// All below is seen through the camera that stands in it. On a tall screen that sees more, not larger things.
class Scenery : public AspectAdjuster {
 public:
  void Wire(Wires&) override {
    camera = node->GetFirstBelow<Camera>(true);
    camera->node->SetPosition({0, 0, -10 * Standee::unit});
    node->GetOrAdd<Layer>().SetCamera(*camera);
  }

 protected:
  void Adjust() override { camera->node->SetScale({subAspectRatio, subAspectRatio, 1}); }

 private:
  Ref<Camera> camera;
};

const Kind<Scenery> kind("Scenery");

}  // namespace
}  // namespace Zeph::Novel
