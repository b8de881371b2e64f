/*
 * Keeps a value within a range and shows it as a knob and a filled track. Touches become shares of
 * the track's length, shares become values, and SetValue alone rounds, clamps, stores, redraws and
 * emits. The parts exist only once a style has called DressParts; before that the value works
 * unseen.
 */
#include "engine/widgets/slider.h"

#include <algorithm>

#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/look.h"

namespace engine {
namespace {

const ElementKind element("slider", [](ElementBuild& build) { build.node.Add<Slider>().Build(build); });

}  // namespace

void Slider::Build(ElementBuild& build) {
  // Range and step come before the value, which is clamped and rounded by them: in the starting
  // range of 0 to 1, a value of 5 would end as 1.
  SetRange(build.Number("min", 0), build.Number("max", 1));
  SetStep(build.Number("step"));
  StyledControl::Build(build);
  SetValue(build.Number("value"));
}

// ---------------------------------------------------------------- the value

void Slider::SetRange(float from, float to) {
  minimum = from;
  maximum = to;
  SetValue(value);
  // SetValue returns early when the value still fits, yet its share may have changed: 1 is the end
  // of 0 to 1 but a quarter of 0 to 4.
  ShowValue();
}

void Slider::SetStep(float next) {
  step = next;
  SetValue(value);
}

void Slider::SetValue(float next) {
  // Steps count from the minimum: with minimum 1 and step 2, 3.8 becomes 3.
  if (step > 0) next = minimum + std::round((next - minimum) / step) * step;
  // Clamps after rounding, which may step past the maximum. A maximum below the minimum counts as
  // the minimum, since std::clamp needs its bounds in order.
  next = std::clamp(next, minimum, std::max(minimum, maximum));
  // An unchanged value emits nothing, so a listener that sets the same value again starts no loop.
  if (next == value) return;
  value = next;
  ShowValue();
  changed.Emit(value);
}

float Slider::Share() const { return maximum > minimum ? (value - minimum) / (maximum - minimum) : 0; }

void Slider::SetShare(float share) { SetValue(Lerp(minimum, maximum, share)); }

// ---------------------------------------------------------------- the finger

float Slider::ShareAt(Vec2 position) const {
  const Node& along = track ? *track : *node;
  const Box rect = along.GetRect();
  // May lie below 0 or above 1 when the finger leaves the track; SetValue clamps what comes of it.
  return rect.Width() > 0 ? (along.ToLocal(position).x - rect.left) / rect.Width() : 0;
}

/// A touch beside the knob brings it there; one on the knob only takes hold of it.
void Slider::OnPointerDown(const PointerEvent& event) {
  StyledControl::OnPointerDown(event);
  if (!IsInteractable()) return;
  const bool isOnKnob = knob && knob->node->WorldBounds().Grown(8).Contains(event.position);
  if (!isOnKnob) SetShare(ShareAt(event.position));
}

/// The knob stays under the finger where that has taken hold of it.
void Slider::OnBeginDrag(const PointerEvent& event) { held = ShareAt(event.pressPosition) - Share(); }

void Slider::OnDrag(const PointerEvent& event) {
  // Pressed at 0.52 with the knob at 0.5, held is 0.02, and a finger at 0.72 puts the knob at 0.7.
  if (IsInteractable()) SetShare(ShareAt(event.position) - held);
}

// ---------------------------------------------------------------- its look

void Slider::DressParts(const Look& look) {
  if (!track) {
    track = Content().AddChild("Track");
    fill = track->AddChild("Fill").Add<Image>();
    knob = track->AddChild("Knob").Add<Image>();
    grip.moved = knob->node;
  }
  const SpriteRef groove = look.Picture("track");
  track->GetOrAdd<Image>().SetSprite(groove);
  // Margins at both ends of the node: 100 and 60 shift the middle by 20 and take 160 off the
  // width, so the track runs from 100 to 60 before the right end.
  const float left = look.Number("track-at"), right = look.Number("track-end");
  track->SetPlacement(
      {{0, 0.5f}, {1, 0.5f}, {0.5f, 0.5f}, {(left - right) / 2, 0}, {-left - right, groove ? groove->body.y : 0}});
  fill->SetSprite(look.Picture("fill"));
  fill->node->FillParent();
  knob->SetSprite(look.Picture("knob"));
  knob->SetNativeSize();
  grip.scale = look.Number("grip", 1);
  fullNumber = look.Number("numbers");
  ShowValue();
}

void Slider::ShowValue() {
  if (!track) return;
  const float share = Share();
  fill->SetFillAmount(share);
  Node::Placement place = knob->node->GetPlacement();
  place.anchorMin = place.anchorMax = {share, 0.5f};
  knob->node->SetPlacement(place);
  // A share of 0.256 with a full number of 100 is written as 26.
  if (fullNumber > 0) SetNote(std::to_string(std::lround(share * fullNumber)));
}

void Slider::Show(State next) {
  StyledControl::Show(next);
  grip.Show(*this, next == State::Pressed);
  if (!track) return;
  // Without its knob it shows that it can't be moved.
  knob->node->SetActive(next != State::Disabled);
  fill->SetColor(White.WithAlpha(next == State::Disabled ? pale : 1));
}

}  // namespace engine
