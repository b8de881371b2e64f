/*
 * Works out where a node stands from its anchors, its pivot and its parent. Setters store a value
 * and call MarkMoved; size and world matrix are computed when somebody asks, which fills in the
 * ancestors' too, and are kept until the node or an ancestor changes.
 */
#include "engine/app.h"
#include "engine/scene/node.h"

namespace engine {

void Node::MarkMoved() {
  if (App::IsThere() && isActive) App::Get().Redraw();
  // A child's values can't be known without its parent's, so if nothing is known here, nothing
  // below is either.
  if (!isMatrixKnown && !isSizeKnown) return;
  isMatrixKnown = isSizeKnown = false;
  for (const auto& child : children) child->MarkMoved();
}

void Node::SetPlacement(const Placement& next) {
  if (next == placement) return;
  placement = next;
  MarkMoved();
}

void Node::SetAnchoredPosition(Vec2 position) {
  Placement next = placement;
  next.position = position;
  SetPlacement(next);
}

Node& Node::FillParent(Vec2 margin) {
  // The size is added to the full span: a margin of 10 in a parent 100 wide gives -20, so 80 wide
  // with 10 free on each side.
  SetPlacement({{0, 0}, {1, 1}, {0.5f, 0.5f}, {}, margin * -2});
  return *this;
}

Vec2 Node::ParentSize() const { return above ? above->Size() : Vec2{}; }

Vec3 Node::AnchorPoint() const {
  if (!above) return {};
  const auto& [low, high, pivot, position, size] = placement;
  const Vec2 anchor{Lerp(low.x, high.x, pivot.x), Lerp(low.y, high.y, pivot.y)};
  // With the anchors at the right edge (1), the parent's pivot at 0.5 and a width of 200, this is
  // 100 to the right of that pivot.
  const Vec2 point = (anchor - above->placement.pivot) * above->Size();
  return {point.x, point.y, 0};
}

Vec3 Node::Position() const { return AnchorPoint() + Vec3{placement.position.x, placement.position.y, depth}; }

void Node::SetPosition(Vec3 position) {
  // The depth isn't part of the placement, so SetPlacement wouldn't notice its change.
  if (depth != position.z) {
    depth = position.z;
    MarkMoved();
  }
  const Vec3 own = position - AnchorPoint();
  SetAnchoredPosition({own.x, own.y});
}

void Node::SetRotation(Vec3 degrees) {
  if (rotation == degrees) return;
  rotation = degrees;
  MarkMoved();
}

void Node::SetScale(Vec3 next) {
  if (scale == next) return;
  scale = next;
  MarkMoved();
}

Vec2 Node::OffsetMin() const { return placement.position - placement.size * placement.pivot; }

Vec2 Node::OffsetMax() const { return placement.position + placement.size * (Vec2{1, 1} - placement.pivot); }

void Node::SetOffsets(Vec2 offsetMin, Vec2 offsetMax) {
  Placement next = placement;
  next.size = offsetMax - offsetMin;
  // The pivot lies at its share of the size: from -20 to 60 with a pivot of 0.5, the position is
  // 20.
  next.position = offsetMin + next.size * placement.pivot;
  SetPlacement(next);
}

void Node::SetSize(Vec2 size) {
  Placement next = placement;
  // Takes off what the anchors span, as GetRect adds it again: 50 wide across a parent of 200
  // stores -150.
  next.size = size - (placement.anchorMax - placement.anchorMin) * ParentSize();
  SetPlacement(next);
}

Box Node::GetRect() const {
  if (!isSizeKnown) {
    cachedSize = (placement.anchorMax - placement.anchorMin) * ParentSize() + placement.size;
    isSizeKnown = true;
  }
  // The pivot is the origin: 100 wide with a pivot of 0.25 reaches from -25 to 75.
  const Vec2 low = cachedSize * placement.pivot * -1;
  return {low.x, low.y, low.x + cachedSize.x, low.y + cachedSize.y};
}

const Affine& Node::WorldMatrix() const {
  if (!isMatrixKnown) {
    const Affine own = Affine::Make(Position(), rotation, scale);
    worldMatrix = above ? above->WorldMatrix() * own : own;
    isMatrixKnown = true;
  }
  return worldMatrix;
}

Vec2 Node::ToLocal(Vec2 worldPoint) const { return WorldMatrix().Inverse().Apply(worldPoint); }

Box Node::WorldBounds() const { return WorldMatrix().BoundsOf(GetRect()); }

}  // namespace engine
