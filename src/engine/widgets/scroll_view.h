#pragma once

#include <optional>
#include <string>

#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"
#include "engine/scene/tween.h"

namespace engine {

struct ElementBuild;

/// A window onto something larger. It follows the finger, glides on, gives way softly at its ends, and a touch
/// stops it.
///
///   <scroll style="paper" at="top 0 128" size="640 880"> <column size="fill 0" padding="24 8 24 24"> ... </column>
///   </scroll>
class ScrollView : public Component, public DragListener, public PressListener, public WheelListener {
 public:
  bool isHorizontal = false, isVertical = true;

  /// What is scrolled: the first child, unless somebody says otherwise.
  Node* Content() const { return content.Get(); }
  void SetContent(Node& next);

  /// How far it stands from its start: right and down.
  Vec2 Offset() const;
  /// Jumps there, but no further than the ends.
  void SetOffset(Vec2 offset);
  void ScrollTo(Vec2 offset, double seconds, Ease ease = Ease::OutQuad);
  /// Where it is going; where it stands when nothing moves it there.
  Vec2 Destination() const { return ride.IsRunning() ? destination : Offset(); }
  /// The largest offset.
  Vec2 Reach() const;
  /// The same as a share: 0 is the start, 1 the end.
  float Factor() const;
  void SetFactor(float factor);

  bool IsDragged() const { return isDragged; }
  void Stop();
  Signal<> moved;

  void OnWheel(float notches) override;
  /// A style can have a scroll bar.
  void SetStyle(const std::string& name) { style = name; }
  /// Reads what a layout says: way, style.
  void Build(ElementBuild& build);

  void OnPointerDown(const PointerEvent&) override;
  void OnPointerUp(const PointerEvent&) override { isHeld = false; }
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void Awake() override;
  void LateUpdate() override;
  void OnDisable() override;

  /// The place of rest near the one at which a glide would end; none when any place will do.
  virtual std::optional<Vec2> RestNear(Vec2) const { return std::nullopt; }
  /// A ScrollTo has come to its end.
  virtual void OnArrived() {}

 private:
  void Place(Vec2 offset);
  void MeasureSpeed();
  /// Moves to a place where it may rest, and answers whether it had to.
  bool Settle();
  void Glide();
  void Shield(bool shields);
  void MakeBar();
  void ShowBar();

  std::string style;
  Ref<Node> content;
  bool isDragged = false;
  bool isMeasured = false;  // the finger's speed, in this drag
  bool isHeld = false;      // a finger rests on it
  bool isShielded = false;  // touches end at the view itself
  Vec2 dragPoint;           // of the finger, in the node's units
  Vec2 travelled;           // in this frame, by the finger
  Vec2 speed;               // units a second
  Tween ride;
  Vec2 destination;  // of the ride
  Ref<Node> bar, thumb;
};

}  // namespace engine
