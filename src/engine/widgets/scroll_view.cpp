/*
 * Moves a content node behind a view by finger, wheel or code. The content's position is the only
 * record of the offset; Place writes it and tells listeners when it changes. Dragging measures a
 * speed, and after the release LateUpdate either starts a ride to a resting place that RestNear
 * names or lets the content glide and spring back from its ends. A ride and a glide exclude each
 * other: Stop ends both before anything new begins. The bar is drawn from the result, last of all.
 */
#include "engine/widgets/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/control.h"
#include "engine/widgets/image.h"
#include "engine/widgets/layout_group.h"
#include "engine/widgets/look.h"
#include "engine/widgets/touch_field.h"

namespace engine {
namespace {

constexpr float friction = 2;   // a glide loses most of its speed in a second
constexpr float slowest = 15;   // units a second; below, it stands
constexpr float tappable = 80;  // slower than this, a touch is meant for what it hits
constexpr float spring = 14;    // how fast an end comes back
constexpr float notch = 96;     // units for one notch of a wheel
constexpr double wheelTime = 0.15;
constexpr double settleTime = 0.3;
constexpr float shortestThumb = 64;

const ElementKind element("scroll", [](ElementBuild& build) { build.node.Add<ScrollView>().Build(build); });

/// How far a place lies beyond its ends.
float Beyond(float at, float reach) { return at - std::clamp(at, 0.f, reach); }

/// Beyond an end it follows the finger less and less, up to half the view.
float Follow(float at, float way, float reach, float view) {
  const float beyond = Beyond(at, reach);
  const bool isLeaving = beyond * way > 0;
  // In a view of 800 and 100 beyond an end, a finger moving 10 further out moves the content by 10
  // * 0.75 * 0.6 = 4.5; at 400 beyond, by nothing. Back inwards it follows fully.
  return at + way * (isLeaving ? std::max(0.f, 1 - std::abs(beyond) / (view / 2)) * 0.6f : 1);
}

void Move(float& at, float& speed, float reach, float seconds) {
  const float beyond = Beyond(at, reach);
  if (beyond == 0) {
    if (std::abs(speed) < slowest) speed = 0;
    at += speed * seconds;
    // An exponential makes the loss of speed independent of the frame rate.
    speed *= std::exp(-friction * seconds);
    return;
  }
  // A spring that never swings through.
  const float pull = (speed + spring * beyond) * seconds, fade = std::exp(-spring * seconds);
  const float next = (beyond + pull) * fade;
  speed = (speed - spring * pull) * fade;
  at += next - beyond;
  // Close enough and slow enough, it is set exactly on the end; the spring alone would only creep
  // towards it.
  if (std::abs(next) > 0.5f || std::abs(speed) > slowest) return;
  at = std::clamp(at, 0.f, reach);
  speed = 0;
}

}  // namespace

void ScrollView::Build(ElementBuild& build) {
  build.node.Add<Window>();
  const std::string way = build.OneOf("way", {"horizontal", "vertical", "both"});
  if (!way.empty()) {
    isHorizontal = way != "vertical";
    isVertical = way != "horizontal";
  }
  SetStyle(build.Text("style"));
}

void ScrollView::Awake() {
  node->GetOrAdd<TouchField>();
  // This goes before MakeBar, whose bar is a child too and could be taken for the content.
  if (!content && !node->Children().empty()) SetContent(*node->Children().front());
  MakeBar();
}

/// It grows away from its start, by what it holds.
void ScrollView::SetContent(Node& next) {
  content = next;
  Node::Placement place = next.GetPlacement();
  if (auto* group = next.Get<LayoutGroup>()) {
    // Content stretched along a scrolling direction has no length of its own there, so its group
    // has to supply one. This is checked before the anchors are collapsed below.
    group->fitsWidth |= isHorizontal && place.anchorMax.x > place.anchorMin.x;
    group->fitsHeight |= isVertical && place.anchorMax.y > place.anchorMin.y;
  }
  // Anchor and pivot at the start make the anchored position the offset itself, which Offset and
  // Place rely on.
  if (isVertical) place.anchorMin.y = place.anchorMax.y = place.pivot.y = 1;
  if (isHorizontal) place.anchorMin.x = place.anchorMax.x = place.pivot.x = 0;
  place.position = {isHorizontal ? 0 : place.position.x, isVertical ? 0 : place.position.y};
  next.SetPlacement(place);
}

void ScrollView::OnDisable() {
  isDragged = isHeld = false;
  if (isShielded) Shield(false);
  // Ends glide and ride, and brings a place beyond an end back at once, as no LateUpdate will do
  // it while disabled.
  SetOffset(Offset());
}

// ---------------------------------------------------------------- where it stands

Vec2 ScrollView::Offset() const {
  const Vec2 place = content ? content->AnchoredPosition() : Vec2{};
  // Content moves up and to the left as the offset grows, so x changes its sign and y doesn't.
  return {isHorizontal ? -place.x : 0, isVertical ? place.y : 0};
}

Vec2 ScrollView::Reach() const {
  const Vec2 more = content ? content->Size() - node->Size() : Vec2{};
  // Content smaller than the view has no reach and stays at its start.
  return {isHorizontal ? std::max(0.f, more.x) : 0, isVertical ? std::max(0.f, more.y) : 0};
}

void ScrollView::Place(Vec2 offset) {
  // Without a change there is no signal, so moved can be sent from here at each frame of a ride.
  if (!content || offset == Offset()) return;
  const Vec2 place = content->AnchoredPosition();
  content->SetAnchoredPosition({isHorizontal ? -offset.x : place.x, isVertical ? offset.y : place.y});
  moved.Emit();
}

void ScrollView::SetOffset(Vec2 offset) {
  Stop();
  const Vec2 reach = Reach();
  Place({std::clamp(offset.x, 0.f, reach.x), std::clamp(offset.y, 0.f, reach.y)});
}

float ScrollView::Factor() const {
  const Vec2 reach = Reach(), at = Offset();
  // The vertical direction decides if both have reach; with none the factor is 0.
  return reach.y > 0 ? at.y / reach.y : reach.x > 0 ? at.x / reach.x : 0;
}

void ScrollView::SetFactor(float factor) { SetOffset(Reach() * factor); }

void ScrollView::ScrollTo(Vec2 offset, double seconds, Ease ease) {
  Stop();
  const Vec2 from = Offset(), reach = Reach();
  // A ride never aims beyond an end, whatever the caller asks for.
  destination = {std::clamp(offset.x, 0.f, reach.x), std::clamp(offset.y, 0.f, reach.y)};
  ride = App::Get().tweens.Value(*this, 0, 1, seconds,
                                 [=, this](float share) { Place(Lerp(from, destination, share)); });
  ride.With(ease).OnEnd([this] { OnArrived(); });
}

void ScrollView::OnWheel(float notches) {
  const Vec2 way = isVertical ? Vec2{0, notches * notch} : Vec2{notches * notch, 0};
  // Counted from the destination, not the offset, so quick notches add up: two lead 192 units on.
  ScrollTo(Destination() + way, wheelTime);
}

// ---------------------------------------------------------------- the finger

void ScrollView::Stop() {
  speed = {};
  ride.Cancel();
}

void ScrollView::OnPointerDown(const PointerEvent&) {
  Stop();
  isHeld = true;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  Stop();
  isDragged = true;
  isMeasured = false;
  travelled = {};
  dragPoint = node->ToLocal(event.position);
  auto* pressed = event.pressed ? event.pressed->GetAbove<Control>() : nullptr;
  // The touch has become a drag, so the control below it must let go.
  if (pressed) pressed->Release();
}

void ScrollView::OnDrag(const PointerEvent& event) {
  const Vec2 point = node->ToLocal(event.position), before = Offset(), reach = Reach(), view = node->Size();
  // Finger to the left or up means a growing offset.
  const Vec2 way{dragPoint.x - point.x, point.y - dragPoint.y};
  dragPoint = point;
  Place({isHorizontal ? Follow(before.x, way.x, reach.x, view.x) : 0,
         isVertical ? Follow(before.y, way.y, reach.y, view.y) : 0});
  // Adds up what the content really moved, with the resistance beyond an end, over all drag events
  // of the frame.
  travelled = travelled + Offset() - before;
}

/// The frame in which a finger leaves has only begun, and says little about its speed.
void ScrollView::OnEndDrag(const PointerEvent&) {
  // A swipe that began and ended between two LateUpdates would otherwise leave without speed.
  if (!isMeasured) MeasureSpeed();
  isDragged = false;
}

void ScrollView::MeasureSpeed() {
  // The lower limit keeps a frame of no length from dividing by zero.
  const auto seconds = static_cast<float>(std::max(DeltaTime(), 1e-3));
  // Smooths single jerky frames: at a steady 1000 units a second, the first frame gives 700 and
  // the second 910. A finger that rests brings the speed down just as fast.
  speed = Lerp(speed, travelled * (1 / seconds), 0.7f);
  isMeasured |= travelled != Vec2{};
  travelled = {};
}

void ScrollView::LateUpdate() {
  if (!content) return;
  if (isDragged) {
    MeasureSpeed();
  } else if (!ride.IsRunning() && !Settle()) {
    Glide();
  }
  ShowBar();
}

bool ScrollView::Settle() {
  // A glide whose speed fades at this rate covers about speed / friction: 1000 units a second
  // carry it some 500 further.
  const Vec2 end = Offset() + speed * (1 / friction), reach = Reach();
  const std::optional<Vec2> wanted = isHeld ? std::nullopt : RestNear(end);
  if (!wanted) return false;
  // A resting place may lie beyond the reach, such as the start of one of the last rows.
  const Vec2 rest{std::clamp(wanted->x, 0.f, reach.x), std::clamp(wanted->y, 0.f, reach.y)};
  const Vec2 way = rest - Offset();
  // Less than half a unit counts as arrived; otherwise a ride would start again and again.
  if (std::max(std::abs(way.x), std::abs(way.y)) < 0.5f) return false;
  ScrollTo(rest, settleTime);
  // ScrollTo has set the speed to zero, so the next Glide after the ride lifts this again.
  Shield(true);
  return true;
}

void ScrollView::Glide() {
  Vec2 at = Offset();
  const Vec2 reach = Reach();
  const auto seconds = static_cast<float>(DeltaTime());
  Move(at.x, speed.x, reach.x, seconds);
  Move(at.y, speed.y, reach.y, seconds);
  Place(at);
  // A touch that stops a glide isn't meant for the row that it happens to hit.
  const bool isQuick = std::max(std::abs(speed.x), std::abs(speed.y)) > tappable;
  // Compared first, so the content's group is only touched when the state changes.
  if (isQuick != isShielded) Shield(isQuick);
}

void ScrollView::Shield(bool shields) {
  isShielded = shields;
  // Only the content stops taking touches; the view's own touch field still gets them and can stop
  // the movement.
  if (content) content->GetOrAdd<Group>().blocksTouch = !shields;
}

// ---------------------------------------------------------------- the bar

void ScrollView::MakeBar() {
  if (style.empty() || !isVertical) return;
  const Look look("scroll", style);
  const auto make = [&](Node& parent, const char* name, const char* part) {
    Node& made = parent.AddChild(name);
    made.Add<Image>().SetSprite(look.Picture(part));
    return Ref<Node>(made);
  };
  bar = make(*node, "Bar", "track");
  thumb = make(*bar, "Thumb", "thumb");
  const float width = look.Number("width"), edge = look.Number("edge"), ends = look.Number("ends");
  // At the right edge, over the whole height less the ends above and below.
  bar->SetPlacement({{1, 0}, {1, 1}, {1, 0.5f}, {-edge, 0}, {width, -2 * ends}});
}

void ScrollView::ShowBar() {
  if (!bar) return;
  const float reach = Reach().y, view = node->Size().y;
  bar->SetActive(reach > 0);
  if (reach <= 0) return;
  const float length = bar->Size().y;
  // The thumb takes the view's share of the content: a view and a reach of 800 each on a bar of
  // 780 give 390. The outer min keeps it within a bar shorter than the smallest thumb.
  const float full = std::min(length, std::max(shortestThumb, length * view / (view + reach)));
  // Beyond an end the thumb is pressed together.
  const float at = Offset().y, beyond = std::abs(Beyond(at, reach));
  // 100 beyond an end, those 390 shrink to 290, but never below 32.
  const float part = std::max(full - beyond, shortestThumb / 2);
  // Uses the shrunken length, so at the lower end the thumb still touches the bar's end: 780 - 290
  // = 490 from the top.
  const float top = (length - part) * std::clamp(at / reach, 0.f, 1.f);
  thumb->SetPlacement({{0, 1}, {1, 1}, {0.5f, 1}, {0, -top}, {0, part}});
}

}  // namespace engine
