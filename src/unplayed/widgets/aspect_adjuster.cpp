/*
 * Fits single objects to screens that are narrower than the 640 by 1136 layout. The base class
 * compares the two shapes once and keeps the ratios and the extra height; then it calls Adjust,
 * where a derived class changes its own node, list or object. On a screen wider than 1:2 the
 * ratios stay 1 and the extra height 0, so sizes and positions keep their values.
 */
#include "unplayed/widgets/aspect_adjuster.h"

#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/layout_element.h"

namespace Zeph {
namespace {

const Kind<AspectAdjuster> kind("AspectAdjuster");
const Kind<AspectAdjusterRectTransform> rectKind("AspectAdjusterRectTransform");
const Kind<AspectAdjusterScrollRect> listKind("AspectAdjusterScrollRect");
const Kind<AspectAdjusterPosition> positionKind("AspectAdjusterPosition");
const Kind<AspectAdjusterScale> scaleKind("AspectAdjusterScale");

constexpr Vec2 iphoneFive{640, 1136};
constexpr float narrow = 0.5f;
constexpr float unsafeBand = 0.096f;  // a share of the height

}  // namespace

void AspectAdjuster::Wire(Wires& w) { w.Set(isConsiderationSafeArea, "isConsiderationSafeArea"); }

// May be called early and again by Awake. The flag matters because Adjust adds to or multiplies
// what is there, so a second run would adjust twice.
void AspectAdjuster::ForceInit() {
  if (isInitComplete) return;
  WorkOutRatios();
  isInitComplete = true;
  Adjust();
}

// For an aspect of 0.5, subAspectRatio is about 1.127 and scaleRatio 0.8875. The height becomes
// 1280, which leaves 144 more than 1136, or 21.12 when the band of 122.88 is taken off.
void AspectAdjuster::WorkOutRatios() {
  aspectRatio = App::Get().view.Aspect();
  if (aspectRatio > narrow) return;
  subAspectRatio = iphoneFive.x / iphoneFive.y / aspectRatio;
  scaleRatio = 1 / subAspectRatio;
  const float height = subAspectRatio * iphoneFive.y;
  subVLength = height - iphoneFive.y - (isConsiderationSafeArea ? unsafeBand * height : 0);
}

void AspectAdjusterRectTransform::Wire(Wires& w) {
  AspectAdjuster::Wire(w);
  w(rectTransform, "rectTransform");
}
void AspectAdjusterRectTransform::Adjust() {
  if (rectTransform) rectTransform->SetSize(rectTransform->Size() + Vec2{0, subVLength});
}

void AspectAdjusterScrollRect::Wire(Wires& w) {
  AspectAdjuster::Wire(w);
  w(element, "element");
}
// A negative minimum counts as 0 before the sum: -1 and 144 give 144, not 143. Without extra
// height it stays negative.
void AspectAdjusterScrollRect::Adjust() {
  if (element && subVLength != 0) element->minimum.y = std::max(element->minimum.y, 0.f) + subVLength;
}

void AspectAdjusterOfObject::Wire(Wires& w) {
  AspectAdjuster::Wire(w);
  w(adjustObject, "adjustObject").Set(isKeepBaseAspect, "isKeepBaseAspect");
}

// With a factor of 0.8875, a y of 300 becomes 266.25 and diffPosition.y 33.75.
void AspectAdjusterPosition::Adjust() {
  if (!adjustObject) return;
  const Vec3 before = adjustObject->Position();
  adjustObject->SetPosition(before * Factor());
  diffPosition = before - adjustObject->Position();
}

void AspectAdjusterScale::Adjust() {
  if (adjustObject) adjustObject->SetScale(adjustObject->Scale() * Factor());
}

}  // namespace Zeph
