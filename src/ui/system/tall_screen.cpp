#include "ui/system/tall_screen.h"

#include <utility>

#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/scene/node.h"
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
  Adjust();
}

void TallScreen::Adjust() {
  const float now = App::Get().view.Size().y;
  if (std::exchange(height, now) == now) return;
  const float share = (now - engine::View::baseHeight) / (tallHeight - engine::View::baseHeight);
  node->SetScale(scale * Lerp(1.f, tallScale, share));
  if (tallRoom != Vec2()) node->SetSize(room + tallRoom * share);
  node->SetAnchoredPosition(place + Vec2{tallMove.x, -tallMove.y} * share);
}

}  // namespace Zeph
