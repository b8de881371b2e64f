/*
 * Lays toggles out as equal places in a track and slides a thumb to the chosen one. SetStyle
 * dresses the track and makes the thumb, Awake brings the toggles into the group and gives them
 * their places, and ShowChosen starts the slide. All thumb movement ends in MoveThumb, which
 * records its place in shown, so a new slide can start where the last one stood.
 */
#include "engine/widgets/segments.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "engine/widgets/look.h"

namespace engine {
namespace {

constexpr double slideTime = 0.14;
constexpr float edge = 6;  // the track's, around the thumb

const ElementKind element("segments", [](ElementBuild& build) {
  build.node.Add<Segments>().SetStyle(build.Text("style", "paper"));
});

/// One of several equal places side by side, inside the track's edge. Whole units keep hairlines sharp.
void Place(Node& node, float index, size_t count) {
  // The anchors are shares of the parent, and the offsets take them back so that sides land on
  // whole units. With width 512 and two places, the first runs from 6 to 256 and the second from
  // 256 to 506.
  const float width = node.Parent()->Size().x, inside = width - 2 * edge, places = static_cast<float>(count);
  const float from = index / places, to = (index + 1) / places;
  node.SetPlacement({{from, 0}, {to, 1}, {0.5f, 0.5f}, {}, {}});
  node.SetOffsets({std::round(edge + from * inside) - from * width, edge},
                  {std::round(edge + to * inside) - to * width, -edge});
}

}  // namespace

void Segments::SetStyle(const std::string& name) {
  const Look look("segments", name);
  toggleStyle = look.Text("toggle");
  node->GetOrAdd<Image>().SetSprite(look.Picture("track"));
  if (!thumb) thumb = node->AddChild("Thumb");
  thumb->GetOrAdd<Image>().SetSprite(look.Picture("thumb"));
  // Until something has been chosen, shown is -1 and the thumb stays hidden.
  thumb->SetActive(shown >= 0);
}

void Segments::Awake() {
  for (Toggle* toggle : node->GetBelow<Toggle>(true)) {
    if (toggle->Style().empty()) toggle->SetStyle(toggleStyle);
    toggle->SetGroup(*this);
  }
  // Comes after the loop above because a place's width depends on how many toggles there are in
  // the end.
  for (size_t i = 0; i < Toggles().size(); ++i) Place(*Toggles()[i]->node, static_cast<float>(i), Toggles().size());
  if (const Toggle* chosen = Chosen()) MoveThumb(IndexOf(*chosen));
}

void Segments::ShowChosen(Toggle& toggle) {
  const float choice = IndexOf(toggle);
  slide.Cancel();
  // The first choice has nowhere to slide from, so the thumb appears there at once.
  if (shown < 0) return MoveThumb(choice);
  slide = App::Get().tweens.Value(*this, shown, choice, slideTime, [this](float now) { MoveThumb(now); });
  slide.With(Ease::OutCubic);
}

float Segments::IndexOf(const Toggle& toggle) const {
  return static_cast<float>(std::find(Toggles().begin(), Toggles().end(), &toggle) - Toggles().begin());
}

void Segments::MoveThumb(float choice) {
  shown = choice;
  if (!thumb) return;
  thumb->SetActive(true);
  Place(*thumb, choice, Toggles().size());
}

}  // namespace engine
