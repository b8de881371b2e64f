/*
 * Arranges a node's active children in a row, a column or a grid. Ask finds what each child wants,
 * PlanLine or PlanGrid turns that into sizes and places, and Arrange applies the plan and goes on
 * into the groups inside. PreferredSize makes the same plan without moving anything, which is how
 * an outer group measures an inner one. Sizes therefore come from the inside out, and places are
 * given from the outside in.
 */
#include "engine/widgets/layout_group.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout_element.h"

namespace engine {
namespace {

// Picks one direction, so that rows and columns share the same code.
float& Part(Vec2& v, bool isX) { return isX ? v.x : v.y; }
float Part(const Vec2& v, bool isX) { return isX ? v.x : v.y; }

/// Without a size of its own in this direction.
bool Spans(const Node& child, bool isX) {
  const Node::Placement& place = child.GetPlacement();
  return Part(place.anchorMax, isX) > Part(place.anchorMin, isX);
}

void Resize(Node& node, Vec2 size) {
  const Vec2 more = size - node.Size();
  if (std::abs(more.x) < 0.01f && std::abs(more.y) < 0.01f) return;
  Node::Placement next = node.GetPlacement();
  // The difference is added because the placement's size isn't the node's whole size when its
  // anchors span the parent.
  next.size = next.size + more;
  node.SetPlacement(next);
}

/// The place counts right and down from the parent's top left corner. Whole units keep hairlines sharp.
void Put(Node& child, const Box& parent, Vec2 place) {
  const Vec2 size = child.Size(), pivot = child.GetPlacement().pivot;
  // A position is that of the pivot: a child 100 wide with its pivot in the middle, put at 10,
  // stands at 60 from the parent's left edge.
  child.SetPosition({parent.left + std::round(place.x) + size.x * pivot.x,
                     parent.top - std::round(place.y) - size.y * (1 - pivot.y), child.Position().z});
}

}  // namespace

// ---------------------------------------------------------------- what they need

/// The room that its words or its own row take; nothing when it shows neither.
std::optional<float> LayoutGroup::Need(const Node& child, bool isX) const {
  if (const auto* group = child.Get<LayoutGroup>()) return Part(group->PreferredSize(), isX);
  const auto* label = child.Get<Label>();
  if (!label) return std::nullopt;
  if (isX) return label->PreferredSize().x;
  // The width at which the words break: the child's own, or else the column's room. In other
  // groups a spanning child has no limit, given as 0.
  const float width = !Spans(child, true) ? child.Size().x : shape == Shape::Column ? Room().x : 0;
  return label->PreferredSize(width).y;
}

LayoutGroup::Item LayoutGroup::Ask(Node& child) const {
  // A child with a size of its own and no wishes keeps this size.
  Item item{.child = &child, .size = child.Size(), .place = {}};
  const auto* group = child.Get<LayoutGroup>();
  const auto* wish = child.Get<LayoutElement>();
  for (const bool isX : {true, false}) {
    const bool isAlong = isX == (shape == Shape::Row), spans = Spans(child, isX);
    const float minimum = wish ? Part(wish->minimum, isX) : -1, preferred = wish ? Part(wish->preferred, isX) : -1;
    float& size = Part(item.size, isX);
    if (preferred >= 0) {
      size = std::max(preferred, minimum);
      // What it can give up when room is short: 120 preferred and at least 80 leave 40. Without a
      // minimum it gives up nothing.
      if (isAlong && minimum >= 0) item.slack = size - minimum;
    } else if (minimum >= 0) {
      // With just a minimum, the content sets the size, and what exceeds the minimum may be given
      // up.
      size = std::max(minimum, Need(child, isX).value_or(0));
      if (isAlong) item.slack = size - minimum;
    } else if (spans || (group && (isX ? group->fitsWidth : group->fitsHeight))) {
      const std::optional<float> need = Need(child, isX);
      size = need.value_or(0);
      // A spanning child with neither words nor a group inside, such as an empty spacer, takes
      // what the line has left.
      if (isAlong) item.takesRest = !need;
      // Words keep to their line height, and the group aligns them; across a column they need its width to break
      // lines.
      if (!isAlong) item.fills = spans && (isX || !need);
    }
  }
  return item;
}

Vec2 LayoutGroup::Room() const {
  return node->Size() - Vec2{padding.left + padding.right, padding.top + padding.bottom};
}

Vec2 LayoutGroup::PreferredSize() const {
  return MakePlan().size + Vec2{padding.left + padding.right, padding.top + padding.bottom};
}

// ---------------------------------------------------------------- where they stand

LayoutGroup::Plan LayoutGroup::MakePlan() const {
  Plan plan;
  for (const auto& child : node->Children()) {
    if (child->IsSelfActive()) plan.items.push_back(Ask(*child));
  }
  // Without items the plan keeps its empty size; PlanGrid would divide by a column count of 0.
  if (!plan.items.empty()) shape == Shape::Grid ? PlanGrid(plan) : PlanLine(plan);
  return plan;
}

void LayoutGroup::PlanLine(Plan& plan) const {
  const bool isRow = shape == Shape::Row;
  const float gap = Part(spacing, isRow);
  // Begins one gap below zero because each item adds one: three items of 50 with gaps of 10 make
  // 170.
  float total = -gap, slack = 0, open = 0;
  for (const Item& item : plan.items) {
    total += Part(item.size, isRow) + gap;
    slack += item.slack;
    open += item.takesRest ? 1.f : 0.f;
  }
  const bool fits = isRow ? fitsWidth : fitsHeight;
  // A group that fits its content has nothing to share out and nothing to save.
  const float left = fits ? 0 : Part(Room(), isRow) - total;
  float at = 0;
  for (Item& item : plan.items) {
    float& length = Part(item.size, isRow);
    // Whole units: 100 shared by three gives 33 each, and the unit left over goes to the
    // alignment.
    if (left > 0 && item.takesRest) length = std::floor(left / open);
    // All give up the same share of their slack: 30 too much against slacks of 40 and 20 takes 20
    // and 10. The limit of 1 keeps each at its minimum or above, even if the line then runs over.
    if (left < 0 && slack > 0) length -= item.slack * std::min(1.f, -left / slack);
    Part(item.place, isRow) = at;
    at += length + gap;
    Part(plan.size, !isRow) = std::max(Part(plan.size, !isRow), Part(item.size, !isRow));
  }
  Part(plan.size, isRow) = at - gap;
}

void LayoutGroup::PlanGrid(Plan& plan) const {
  const Vec2 step = cell + spacing;
  // The last cell needs no spacing after it, so one is added to the room: 320 with cells of 100
  // and gaps of 10 holds 330 / 110 = 3.
  const int fitting = std::max(1, static_cast<int>((Room().x + spacing.x) / std::max(step.x, 1.f)));
  const int count = static_cast<int>(plan.items.size());
  // Never more columns than items, so a short grid is aligned by its real width. Seven items in
  // three columns take (7 + 2) / 3 = 3 rows.
  const int across = std::min(columns > 0 ? columns : fitting, count), down = (count + across - 1) / across;
  for (int i = 0; i < count; ++i) {
    Item& item = plan.items[static_cast<size_t>(i)];
    item.size = cell;
    item.place = {static_cast<float>(i % across) * step.x, static_cast<float>(i / across) * step.y};
  }
  plan.size = {static_cast<float>(across) * step.x - spacing.x, static_cast<float>(down) * step.y - spacing.y};
}

void LayoutGroup::Arrange() {
  Plan plan = MakePlan();
  const Vec2 over = Room() - plan.size;
  // Changes the node by what is left over or lacking: room for 300 and a plan of 240 make it 60
  // narrower.
  Resize(*node, node->Size() - Vec2{fitsWidth ? over.x : 0, fitsHeight ? over.y : 0});
  // Read again, since the node may just have changed its size.
  const Vec2 room = Room();
  const Box rect = node->GetRect();
  for (Item& item : plan.items) {
    // Across a line each child stands by itself; a grid moves as a whole.
    Vec2 rest = room - plan.size;
    if (shape != Shape::Grid) {
      const bool isAcrossX = shape == Shape::Column;
      // Comes before the rest is worked out, so a child that fills leaves nothing to align.
      if (item.fills) Part(item.size, isAcrossX) = Part(room, isAcrossX);
      Part(rest, isAcrossX) = Part(room - item.size, isAcrossX);
    }
    Resize(*item.child, item.size);
    // Places count down from the top, while an alignment of 1 means the top: there, none of the
    // rest goes above the child.
    Put(*item.child, rect, item.place + Vec2{padding.left, padding.top} + rest * Vec2{align.x, 1 - align.y});
    auto* inner = item.child->Get<LayoutGroup>();
    // Done after the child has its size, because the inner group lays out within it.
    if (inner && inner->IsEnabled()) inner->Arrange();
  }
}

/// Whoever makes a group fills in its words afterwards, and its first late step comes only in the next frame.
void LayoutGroup::OnEnable() {
  Arrange();
  App::Get().timers.After(*this, 0, [this] { Arrange(); });
}

/// A group in a group is arranged by the outer one.
void LayoutGroup::LateUpdate() {
  const Node* above = node->Parent();
  // Arranging it here as well would do the work twice, as the outer group passes down through its
  // children.
  if (!above || !above->Get<LayoutGroup>()) Arrange();
}

// ---------------------------------------------------------------- from a layout

namespace {

Element Builder(LayoutGroup::Shape shape) {
  return [shape](ElementBuild& build) {
    auto& group = build.node.Add<LayoutGroup>();
    group.shape = shape;
    group.spacing = build.Pair("spacing");
    group.padding = build.Padding("padding");
    group.align = build.Align(group.align);
    group.cell = build.Pair("cell", group.cell);
    group.columns = static_cast<int>(build.Number("columns"));
    const Node::Placement& place = build.node.GetPlacement();
    // A direction that neither spans the parent nor has a size is taken from the content.
    group.fitsWidth = place.anchorMin.x == place.anchorMax.x && place.size.x == 0;
    group.fitsHeight = place.anchorMin.y == place.anchorMax.y && place.size.y == 0;
  };
}

const ElementKind rowElement("row", Builder(LayoutGroup::Shape::Row));
const ElementKind columnElement("column", Builder(LayoutGroup::Shape::Column));
const ElementKind gridElement("grid", Builder(LayoutGroup::Shape::Grid));

}  // namespace

}  // namespace engine
