#pragma once

#include <array>
#include <utility>

#include "core/engine.h"
#include "data/partners/member.h"
#include "engine/base/geometry.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace Zeph {

namespace Model {
class MemberBlink;
}

/// Five partners on a ring that a finger turns. It comes to rest with one of them in front.
class CharacterRoller : public Component, public DragListener, public ClickListener {
 public:
  static constexpr int characterCount = 5;
  /// The most degrees that one movement of the finger turns the ring.
  static constexpr float DRAG_MAX_DELTA = 20;
  /// How a finger has left the ring. Quickly aside takes it one partner on, anything else to the nearest one.
  enum class Flick { None, Drag, Short, Up, Down, Left, Right };

  /// Holds the five partners.
  Ref<Node> content;
  /// The drawn ring, which turns with the partners.
  Ref<Node> goCircle;
  /// The ring was tapped while it rested.
  Signal<> tapped;

  /// The first one comes to the front. A place may stay empty.
  void Setup(const Model::Member::Cards& members);
  /// The deck's first partner, wherever he stands.
  const Row<User_Member>& SelectedMember() const { return mainDeckMembers.at(0); }
  /// The place in the deck of the partner who rests in front.
  int GetFrontMemberNo() const { return (characterCount - directionIndex) % characterCount; }

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;

  /// Turns an angle on an evenly spaced ring into the one at which the partner is shown: beside the one in front,
  /// at -90 degrees, there is more room.
  static float ConvertValue(float theta);
  /// How far a movement of the finger turns the ring.
  static float ClampDrag(float delta);
  static Flick GetFlickDirection(Vec2 lastMove, double seconds);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void Update() override { moveBefore = std::exchange(lastMove, {}); }

 private:
  void SetMembersPosition(float turn);
  void SortByHeight();
  int GetNearestRollerIndex() const;
  void CalcRollerIndex(Flick flick);
  Routine Rolling(double time);

  Model::Member::Cards mainDeckMembers{characterCount};
  std::array<Ref<Model::MemberBlink>, characterCount> characters;
  float angle = 0;  // of the first partner, on an evenly spaced ring
  int directionIndex = 0;
  bool isDragging = false;
  double dragBegan = 0;
  Vec2 lastMove, moveBefore;  // of the finger, in this frame and the one before
  Routine rolling;
};

}  // namespace Zeph
