/*
 * Turns a ring of portraits with the finger and lets it settle with one of them in front. A drag
 * changes the angle directly; its end picks a directionIndex, and Rolling springs the angle to
 * that place. Each change goes through SetMembersPosition, which places, redraws and sorts the
 * portraits. Setup and a new drag stop Rolling first, since it would go on writing the same angle.
 * The portraits are made in Awake, so Setup must come after it.
 */
#include "closed/partner/character_roller.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "closed/partner/member_blink.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/touch_field.h"

namespace Zeph {
namespace {

const Kind<CharacterRoller> kind("CharacterRoller");

constexpr float front = -90;
constexpr float distance = 360.0f / CharacterRoller::characterCount;
/// As they are seen, from the front on.
constexpr std::array<float, CharacterRoller::characterCount> seenDistances{80, 70, 60, 70, 80};

constexpr float degreesPerUnit = 0.2f;  // of the finger's way
constexpr double flickTime = 0.2;       // who takes longer places the ring himself
constexpr double settleTime = 0.3;

/// Into -180 to 180.
float Wrapped(float degrees) { return std::remainder(degrees, 360.0f); }

/// One step of a spring that doesn't swing; it needs about so many seconds.
float Spring(float from, float to, float& speed, double seconds, double step) {
  const auto pull = static_cast<float>(2 / seconds), time = static_cast<float>(step);
  // Wrapped picks the shorter way round: from 170 to -170 it is 20 degrees, not 340. The result
  // may lie beyond 180, and SetMembersPosition wraps it.
  const float left = -Wrapped(to - from), push = (speed + pull * left) * time, rest = std::exp(-pull * time);
  speed = (speed - pull * push) * rest;
  return to + (left + push) * rest;
}

}  // namespace

void CharacterRoller::Wire(Wires& w) { w(content, "content").Optional(goCircle, "goCircle"); }

void CharacterRoller::Awake() {
  node->GetOrAdd<TouchField>();
  for (auto& character : characters) {
    character =
        Ref(App::Get().templates.Instantiate("devtools/RollerPortrait", content.Get()))->Get<Model::MemberBlink>();
  }
}

void CharacterRoller::Setup(const Model::Member::Cards& members) {
  mainDeckMembers = members;
  // Cuts a longer deck and fills a shorter one with empty cards, so that each portrait has an
  // entry.
  mainDeckMembers.resize(characterCount);
  for (size_t i = 0; i < characters.size(); ++i) characters[i]->Setup(mainDeckMembers[i]);
  rolling.Stop();
  directionIndex = 0;
  SetMembersPosition(front);
}

// ---------------------------------------------------------------- the finger

void CharacterRoller::OnBeginDrag(const PointerEvent&) {
  rolling.Stop();
  isDragging = true;
  dragBegan = App::Get().GameTime();
  lastMove = moveBefore = {};
}

void CharacterRoller::OnDrag(const PointerEvent& event) {
  lastMove = lastMove + event.delta;
  SetMembersPosition(angle + ClampDrag(event.delta.x));
}

float CharacterRoller::ClampDrag(float delta) {
  // 50 units of the finger's way turn the ring by 10 degrees, unless the limit for a single event
  // is smaller.
  return std::clamp(delta * degreesPerUnit, -DRAG_MAX_DELTA, DRAG_MAX_DELTA);
}

void CharacterRoller::OnEndDrag(const PointerEvent&) {
  isDragging = false;
  CalcRollerIndex(GetFlickDirection(moveBefore + lastMove, App::Get().GameTime() - dragBegan));
}

/// A finger that turns it and lets go is heard here first.
void CharacterRoller::OnPointerClick(const PointerEvent&) {
  // isDragging still holds at that time, because OnEndDrag clears it later. A tap while the ring
  // settles isn't told either.
  if (!isDragging && !rolling.IsRunning()) tapped.Emit();
}

CharacterRoller::Flick CharacterRoller::GetFlickDirection(Vec2 lastMove, double seconds) {
  // Time is judged first, so a slow movement is a Drag whatever its way. Among quick ones the
  // larger of the two directions decides; if they are equal, it counts as sideways.
  if (seconds > flickTime) return Flick::Drag;
  if (std::hypot(lastMove.x, lastMove.y) < 0.2f) return Flick::Short;
  if (std::abs(lastMove.x) < std::abs(lastMove.y)) return lastMove.y > 0 ? Flick::Up : Flick::Down;
  return lastMove.x > 0 ? Flick::Right : Flick::Left;
}

// ---------------------------------------------------------------- the ring

float CharacterRoller::ConvertValue(float theta) {
  // Turns a place on an even ring into the one where it is seen, with wider gaps near the front.
  // With five portraits, 72 degrees apart, 18 lies 108 past the front: one whole gap of 80 and
  // half of the next, 35, give -90 + 115 = 25. The gaps add up to 360, so the ring closes.
  float left = theta - front;
  left -= 360 * std::floor(left / 360);
  float seen = front;
  for (const float next : seenDistances) {
    // The clamp counts passed gaps in full, the present one in part and later ones not at all.
    seen += next * std::clamp(left / distance, 0.0f, 1.0f);
    left -= distance;
  }
  return Wrapped(seen);
}

void CharacterRoller::SetMembersPosition(float turn) {
  // The angle is that of the first portrait; the others follow at even distances.
  // GetNearestRollerIndex relies on its being wrapped.
  angle = Wrapped(turn);
  for (size_t i = 0; i < characters.size(); ++i) {
    Model::MemberBlink& character = *characters[i];
    character.node->SetPosition(character.CalcPos(ConvertValue(angle + distance * static_cast<float>(i))));
    character.UpdateImage();
  }
  // Compares the new positions, so all portraits must have been placed before.
  SortByHeight();
  if (goCircle) goCircle->SetRotation({0, 0, ConvertValue(angle)});
}

/// Who stands lower is nearer. Who is less than a unit higher counts as level; that is no order by which std::sort
/// could go.
void CharacterRoller::SortByHeight() {
  const auto isHigher = [](const Node* a, const Node* b) {
    return static_cast<int>(a->Position().y - b->Position().y) > 0;
  };
  std::vector<Node*> order;
  for (const auto& character : characters) {
    // Begins at the end and moves forward past everyone who is lower, so the lowest comes last and
    // gets the highest sibling index. Level ones keep their order in the ring. The iterator is
    // taken anew each time, as insert can make it invalid.
    auto place = order.end();
    while (place != order.begin() && isHigher(character->node, *(place - 1))) --place;
    order.insert(place, character->node);
  }
  for (size_t i = 0; i < order.size(); ++i) order[i]->SetSiblingIndex(static_cast<int>(i));
}

int CharacterRoller::GetNearestRollerIndex() const {
  // The count is added because the quotient can be negative: with five portraits, an angle of -160
  // gives about -0.97, rounded to -1, and so 4.
  return static_cast<int>(std::lround((angle - front) / distance) + characterCount) % characterCount;
}

void CharacterRoller::CalcRollerIndex(Flick flick) {
  if (flick == Flick::Right) {
    // Counts from the last place settled on, not from where the finger has moved the ring, so a
    // flick goes exactly one place on. The index tells how far the ring is turned, not who is in
    // front: of five, index 1 brings the last portrait there.
    directionIndex = (directionIndex + 1) % characterCount;
  } else if (flick == Flick::Left) {
    directionIndex = (directionIndex + characterCount - 1) % characterCount;
  } else {
    directionIndex = GetNearestRollerIndex();
  }
  StartRoutine(rolling, Rolling(settleTime));
}

Routine CharacterRoller::Rolling(double time) {
  const float target = front + distance * static_cast<float>(directionIndex);
  float speed = 0;
  // The time left shrinks with each frame, which makes the spring pull harder towards the end. It
  // is reduced before the check, so Spring never divides by zero.
  for (time -= DeltaTime(); time > 0; time -= DeltaTime()) {
    SetMembersPosition(Spring(angle, target, speed, time, DeltaTime()));
    co_await NextFrame();
  }
  // The spring only comes close; this puts the ring exactly in its place.
  SetMembersPosition(target);
}

}  // namespace Zeph
