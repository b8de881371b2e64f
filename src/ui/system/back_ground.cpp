#include "ui/system/back_ground.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph::System {
namespace {

const Kind<BackGround> kind("BackGround");

}  // namespace

void BackGround::Wire(Wires& w) { w(content, "content"); }

void BackGround::Awake() {
  visible.Subscribe(*this, [this](bool shown) { content->SetActive(shown); });
}

}  // namespace Zeph::System
