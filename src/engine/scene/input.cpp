/*
 * Queues what the platform reports and plays it back once a frame in Step, in the order it came.
 * Pointers become press, drag, click and hover calls: Hit finds the graphic, and Nearest climbs
 * from its node to the one whose listeners hear the event. A finger's record starts in FingerAt,
 * also for a mouse that only hovers, and ends in Release. Text goes to the focused field instead,
 * past a check that keeps a word from being typed twice.
 */
#include "engine/scene/input.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/stack.h"

namespace engine {
namespace {

// A node whose listeners are all inactive is passed over, and the climb goes on above it.
template <class Listener>
Node* Nearest(Node* from) {
  for (Node* at = from; at; at = at->Parent()) {
    for (Listener* listener : at->GetAll<Listener>()) {
      if (dynamic_cast<Component*>(listener)->IsActive()) return at;
    }
  }
  return nullptr;
}

// The list is taken once, but node and activity are tested again before each call, as an earlier
// listener may have destroyed the one or switched off the other.
template <class Listener, class Step>
void PassOn(const Ref<Node>& node, Step step) {
  if (!node) return;
  for (Listener* listener : node->GetAll<Listener>()) {
    auto* component = dynamic_cast<Component*>(listener);
    if (node && component->IsActive()) Attempt(*component, "pointer event", [&] { step(*listener); });
  }
}

}  // namespace

// ---------------------------------------------------------------- from the platform

void Input::PointerDown(int pointer, Vec2 position) {
  happenings.push_back([=, this] {
    if (Finger* finger = FingerAt(position, pointer, true)) Press(*finger);
  });
}
void Input::PointerMove(int pointer, Vec2 position) {
  happenings.push_back([=, this] {
    if (Finger* finger = FingerAt(position, pointer, true)) Drag(*finger);
  });
}
void Input::PointerUp(int pointer, Vec2 position) {
  happenings.push_back([=, this] {
    // An up never makes a record, so one that comes after LosePlayer has let the finger go is
    // dropped.
    if (Finger* finger = FingerAt(position, pointer, false)) Release(*finger);
  });
}
void Input::LosePlayer() {
  happenings.push_back([this] {
    ReleaseAll();
    TakeComposed(focused);
  });
}
void Input::Wheel(Vec2 position, float notches) {
  happenings.push_back([=, this] {
    const Graphic* touched = Hit(position);
    PassOn<WheelListener>(touched ? Nearest<WheelListener>(touched->node) : nullptr,
                          [&](auto& listener) { listener.OnWheel(notches); });
  });
}
void Input::Text(const std::string& utf8) {
  happenings.push_back([=, this] {
    // If "hello" was taken, the pieces "hel" and "lo" are each cut off its front and reach no
    // field. Text that doesn't match is really new: it is typed, and the rest of the old word
    // forgotten.
    if (taken.starts_with(utf8)) {  // a long one comes in pieces
      taken.erase(0, utf8.size());
    } else if (focused) {
      taken.clear();
      focused->OnText(utf8);
    }
  });
}
void Input::Composing(const std::string& utf8, int cursor) {
  happenings.push_back([=, this] {
    // The empty text that ends composing must leave the word, as its late copy may still come.
    if (!utf8.empty()) taken.clear();
    if (focused) focused->OnComposing(utf8, cursor);
  });
}
void Input::Key(TextListener::Key key) {
  happenings.push_back([=, this] {
    taken.clear();
    if (focused) focused->OnKey(key);
  });
}

// ---------------------------------------------------------------- once a frame

void Input::Step() {
  // A key pressed between frames is seen for exactly one Step, however often it was reported.
  isBackDown = std::exchange(isBackPending, false);
  isSpaceDown = std::exchange(isSpacePending, false);
  pressedAt.reset();
  for (Finger& finger : fingers) finger.event.isMoving = false;
  // The queue is emptied before it is played, so whatever a listener adds waits for the next Step.
  for (const auto& happen : std::exchange(happenings, {})) happen();
}

/// With one finger allowed, the others are as if they weren't there until the first one is up.
Input::Finger* Input::FingerAt(Vec2 position, int pointer, bool isNew) {
  auto finger = std::ranges::find_if(fingers, [=](const Finger& each) { return each.event.pointer == pointer; });
  if (finger == fingers.end()) {
    if (!isNew || (!isMultiTouch && IsPointerDown())) return nullptr;
    // Nobody is down here, so what goes is at most a pointer that was hovering.
    if (!isMultiTouch) fingers.clear();
    finger = fingers.insert(fingers.end(), Finger{});
    finger->event.pointer = pointer;
  }
  finger->event.delta = position - finger->event.position;
  finger->event.position = position;
  if (finger == fingers.begin()) pointerAt = position;
  return &*finger;
}

bool Input::IsPointerDown() const {
  return std::any_of(fingers.begin(), fingers.end(), [](const Finger& finger) { return finger.isDown; });
}

// Goes through the stack from its end, where the topmost graphics are. A flat matrix has no
// inverse, so such a node must be skipped before ToLocal.
Graphic* Input::Hit(Vec2 position) const {
  const auto stack = Stack::Build(scenes, view.Bounds());
  for (auto entry = stack.rbegin(); entry != stack.rend(); ++entry) {
    Graphic* graphic = entry->graphic.Get();
    if (!entry->catchesTouch || !graphic->catchesTouch || !entry->clip.Contains(position)) continue;
    if (graphic->node->WorldMatrix().IsFlat()) continue;
    if (graphic->Contains(graphic->node->ToLocal(entry->ToWorld(position)))) return graphic;
  }
  return nullptr;
}

bool Input::IsInteractable(const Node& node) {
  for (const Node* at = &node; at; at = at->Parent()) {
    const Group* group = at->Get<Group>();
    if (group && !group->isInteractable) return false;
  }
  return true;
}

// Notes who may be dragged or clicked before any listener runs. Later moves and the release go by
// these notes, not by what lies under the finger then.
void Input::Press(Finger& finger) {
  Graphic* touched = Hit(finger.event.position);
  Node* node = touched ? touched->node : nullptr;
  if (fingers.size() == 1) pressedAt = finger.event.position;
  finger.isDown = true;
  finger.isDragging = false;
  finger.event.pressPosition = finger.event.position;
  finger.event.pressed = node;
  finger.event.dragged = Nearest<DragListener>(node);
  finger.clickTarget = Nearest<ClickListener>(node);
  const auto* field = dynamic_cast<Component*>(focused.Get());
  // Only a touch on the field's own node keeps the focus. It is given up before OnPointerDown, so
  // that a listener there can take it for itself.
  if (field && field->node != node) Focus(nullptr);
  Hover(finger, node);
  const PointerEvent event = finger.event;
  PassOn<PressListener>(Nearest<PressListener>(node), [&](auto& listener) { listener.OnPointerDown(event); });
}

void Input::Drag(Finger& finger) {
  finger.event.isMoving = true;
  Graphic* touched = Hit(finger.event.position);
  Hover(finger, touched ? touched->node : nullptr);
  if (!finger.isDown) return;
  const PointerEvent event = finger.event;
  // The move that starts a drag is heard twice, as OnBeginDrag and then as OnDrag. Where nothing
  // can be dragged, the click target stays, however far the finger goes.
  if (!finger.isDragging && IsDrag(event)) {
    finger.isDragging = true;
    // Whoever is dragged takes the touch away from what lies on it.
    if (event.dragged && event.dragged != finger.clickTarget) finger.clickTarget = nullptr;
    PassOn<DragListener>(event.dragged, [&](auto& listener) { listener.OnBeginDrag(event); });
  }
  if (finger.isDragging) PassOn<DragListener>(event.dragged, [&](auto& listener) { listener.OnDrag(event); });
}

// The longer axis decides, not the diagonal: with a threshold of 10, a way of (8, 8) is still a
// tap and (3, -10) is a drag. One listener that follows at once is enough to make it a drag
// without any distance.
bool Input::IsDrag(const PointerEvent& event) const {
  const Vec2 way = event.position - event.pressPosition;
  bool isDrag = std::max(std::abs(way.x), std::abs(way.y)) >= dragThreshold;
  PassOn<DragListener>(event.dragged, [&](auto& listener) { isDrag = isDrag || listener.FollowsAtOnce(); });
  return isDrag;
}

void Input::Release(Finger& finger) {
  finger.isDown = false;
  // Erasing the record below leaves the finger reference dangling, so all that is needed
  // afterwards is copied first.
  const PointerEvent event = finger.event;
  const Ref<Node> clickTarget = finger.clickTarget;
  const bool wasDragging = finger.isDragging;
  Graphic* touched = Hit(event.position);
  const Ref<Node> below = touched ? touched->node : nullptr;
  Hover(finger, nullptr);
  // Whoever is up counts for nothing: the next one to come is the first again.
  std::erase_if(fingers, [&](const Finger& each) { return each.event.pointer == event.pointer; });

  // Listeners may open pages and pop-ups: from here on only what was noted above counts.
  PassOn<PressListener>(Nearest<PressListener>(event.pressed.Get()),
                        [&](auto& listener) { listener.OnPointerUp(event); });
  // Both ends only have to lead to the same listener: pressed on a button's icon and let go on its
  // label still clicks the button.
  if (clickTarget && below && Nearest<ClickListener>(below.Get()) == clickTarget.Get()) {
    PassOn<ClickListener>(clickTarget, [&](auto& listener) { listener.OnPointerClick(event); });
  }
  if (wasDragging) PassOn<DragListener>(event.dragged, [&](auto& listener) { listener.OnEndDrag(event); });
}

// Ends when Release has taken out the last record. Without a click target no click follows, and a
// pointer that only hovered causes no more than an exit.
void Input::ReleaseAll() {
  while (!fingers.empty()) {
    fingers.back().clickTarget = nullptr;
    fingers.back().event.isLost = true;
    Release(fingers.back());
  }
}

// Compares the listening nodes, not the touched ones, so moving between two children of one
// listener sends nothing. The new node is noted before anyone is told, and the exit comes before
// the enter.
void Input::Hover(Finger& finger, Node* touched) {
  Node* next = Nearest<HoverListener>(touched);
  if (finger.hovered == next) return;
  const Ref<Node> before = std::exchange(finger.hovered, Ref<Node>(next));
  const PointerEvent event = finger.event;
  PassOn<HoverListener>(before, [&](auto& listener) { listener.OnPointerExit(event); });
  PassOn<HoverListener>(next, [&](auto& listener) { listener.OnPointerEnter(event); });
}

void Input::Focus(TextListener* listener) {
  if (focused == listener) return;
  // The focus changes first, so a listener that calls Focus(nullptr) from OnFocusLost while
  // nothing has the focus gets no second round. The composed word is typed before the field hears
  // of its loss.
  const Ref<TextListener> before = std::exchange(focused, Ref<TextListener>(listener));
  TakeComposed(before);
  if (before) before->OnFocusLost();
  if (showKeyboard) showKeyboard(listener != nullptr, textPlace);
}

void Input::TakeComposed(const Ref<TextListener>& from) {
  std::string word = from ? from->EndComposing() : "";
  // An empty answer keeps the word noted earlier.
  if (!word.empty()) taken = std::move(word);
}

}  // namespace engine
