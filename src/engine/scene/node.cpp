/*
 * Keeps the tree of nodes: who owns whom, which nodes are active and how they go away. A parent
 * owns its children and each child points back at it, so a move is a Detach followed by an Adopt,
 * which renews scene, placement and activity in that order. Activity runs from the top down,
 * through a node's components before its children. Destroying marks the whole tree as gone first
 * and leaves the memory to Bury.
 */
#include "engine/scene/node.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/scene/steps.h"

namespace engine {
namespace {

/// A step may add, remove or destroy something in the list that is being walked.
template <class T, class Step>
void ForEachStill(const std::vector<std::unique_ptr<T>>& list, Step step) {
  // What is added during the walk isn't visited, and what is gone before its turn is skipped.
  std::vector<Ref<T>> present;
  present.reserve(list.size());
  for (const auto& each : list) present.emplace_back(each.get());
  for (const auto& each : present) {
    if (each) step(*each);
  }
}

}  // namespace

Node::Node(std::string givenName) : name(std::move(givenName)) {}

Node::~Node() = default;

// ---------------------------------------------------------------- tree

Node* Node::Parent() const { return above && above->above ? above : nullptr; }

void Node::SetParent(Node* parent, Keep keep) {
  // Without a parent and a scene there is no place to go, and the node stays where it is.
  Node* target = parent ? parent : scene ? &scene->Root() : nullptr;
  if (!target || target == above || IsGone() || target->IsGone()) return;
  for (const Node* at = target; at; at = at->above) {
    if (at == this) return LogError("A node can't stand below itself: " + name);
  }
  // Has to be read before Detach, while the old ancestors still count.
  const Affine world = WorldMatrix();
  auto self = Detach();
  // A tree that belongs to nobody is held by whoever made it.
  if (!self) return LogError("Adopt takes a tree that belongs to nobody: " + name);
  target->Adopt(std::move(self));
  if (keep == Keep::World) {
    // Solves parent * own = world for the own matrix: below a parent of scale 2, a node that had a
    // world scale of 1 gets 0.5.
    Vec3 place, degrees, size;
    (target->WorldMatrix().Inverse() * world).Split(place, degrees, size);
    SetRotation(degrees);
    SetScale(size);
    SetPosition(place);
  }
}

// A node from deeper in the same scene moves up to its top. A root, or a tree without a parent,
// stays.
void Node::MoveToScene(Scene& target) {
  if (above != &target.Root() && above) target.Root().Adopt(Detach());
}

// Scene and activity are left as they were. So a move between two active parents in one scene
// doesn't switch the components off and on.
std::unique_ptr<Node> Node::Detach() {
  if (!above) return nullptr;
  const auto place = above->children.begin() + SiblingIndex();
  auto self = std::move(*place);
  above->children.erase(place);
  above = nullptr;
  return self;
}

Node& Node::AddChild(std::string childName) { return Adopt(std::make_unique<Node>(std::move(childName))); }

// The parent and the scene must be set before RefreshActivity, which asks for both. The tree must
// not be null.
Node& Node::Adopt(std::unique_ptr<Node> tree) {
  Node& child = *tree;
  children.push_back(std::move(tree));
  child.above = this;
  child.EnterScene(scene);
  child.MarkMoved();
  child.RefreshActivity();
  return child;
}

void Node::EnterScene(Scene* next) {
  // Relies on a tree sharing one scene: if the top has it already, so do all below.
  if (scene == next) return;
  scene = next;
  for (const auto& child : children) child->EnterScene(next);
}

int Node::SiblingIndex() const {
  if (!above) return 0;
  const auto& row = above->children;
  return static_cast<int>(
      std::find_if(row.begin(), row.end(), [&](const auto& each) { return each.get() == this; }) - row.begin());
}

void Node::SetSiblingIndex(int index) {
  if (!above) return;
  auto& row = above->children;
  const int target = std::clamp(index, 0, static_cast<int>(row.size()) - 1);
  const auto from = row.begin() + SiblingIndex();
  const auto to = row.begin() + target;
  // The others keep their order. In A B C D, moving A to 2 gives B C A D, and moving D to 1 gives
  // A D B C.
  from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
  MarkMoved();
}

void Node::Destroy() {
  if (IsGone()) return;
  // Comes before Detach, so components are removed while the node still has its parent. A tree
  // without a parent isn't buried; its holder still owns it.
  BeDestroyed();
  auto self = Detach();
  if (self) App::Get().steps.Bury(std::move(self));
  if (App::IsThere()) App::Get().Redraw();
}

void Node::BeDestroyed() {
  if (IsGone()) return;
  isActive = false;
  ForEachStill(components, [](Component& component) { component.Remove(); });
  ForEachStill(children, [](Node& child) { child.BeDestroyed(); });
  Vanish();
}

// ---------------------------------------------------------------- activity

void Node::SetActive(bool active) {
  if (isSelfActive == active) return;
  isSelfActive = active;
  RefreshActivity();
}

void Node::RefreshActivity() {
  // A node's own switch is only a wish: below an inactive parent or outside a scene it stays
  // inactive, and the wish counts once that changes.
  const bool shouldBeActive = isSelfActive && scene && (!above || above->isActive) && !IsGone();
  if (shouldBeActive == isActive) return;
  // Set before the walk, because children read it from their parent.
  isActive = shouldBeActive;
  App::Get().Redraw();
  ForEachStill(components, [](Component& component) { component.Refresh(); });
  ForEachStill(children, [](Node& child) { child.RefreshActivity(); });
}

// ---------------------------------------------------------------- components

void Node::AddComponent(std::unique_ptr<Component> component) {
  Component& added = *component;
  added.node = this;
  components.push_back(std::move(component));
  // On an inactive node this waits until RefreshActivity switches the node on.
  if (isActive) added.Refresh();
}

// ---------------------------------------------------------------- look-ups by name

Node* Node::Find(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (const auto& child : children) {
    if (child->name != first) continue;
    Node* found = slash == std::string_view::npos ? child.get() : child->Find(path.substr(slash + 1));
    // Siblings may share a name: if the first "Content" has no "Yes", the next one is searched
    // too.
    if (found) return found;
  }
  return nullptr;
}

Node* Node::FindBelow(std::string_view wanted) const {
  for (const auto& child : children) {
    if (child->name == wanted) return child.get();
    // Goes deep first, so a match far below an earlier child wins over a later child itself.
    if (Node* found = child->FindBelow(wanted)) return found;
  }
  return nullptr;
}

}  // namespace engine
