#include "ui/system/tall_screen.h"

#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<TallScreen> kind("TallScreen");

constexpr float tallHeight = engine::View::width * 20 / 9;

}  // namespace

void TallScreen::Wire(Wires& w) {
  w.Set(tallScale, "tallScale").Set(tallMove, "tallMove").Set(tallRoom, "tallRoom");
}

void TallScreen::Awake() {
  place = node->GetPlacement().position;
  room = node->Size();
  scale = node->Scale();
  App::Get().scenes.size.Subscribe(*this, [this](Vec2 screen) { Adjust(screen.y); });
}

void TallScreen::Adjust(float height) {
  const float share = (height - engine::View::baseHeight) / (tallHeight - engine::View::baseHeight);
  node->SetScale(scale * Lerp(1.f, tallScale, share));
  if (tallRoom != Vec2()) node->SetSize(room + tallRoom * share);
  node->SetAnchoredPosition(place + Vec2{tallMove.x, -tallMove.y} * share);
}

}  // namespace Zeph
