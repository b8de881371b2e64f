#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/base/object.h"
#include "engine/scene/component.h"

namespace engine {

class Scene;

enum class Keep { Local, World };

/// A place on the screen with a name, a rectangle, children and components. Later siblings are drawn above earlier
/// ones.
class Node final : public Object {
 public:
  explicit Node(std::string name = {});
  ~Node() override;

  // ---- tree

  std::string name;
  /// The name under which a layout's component finds this node, when it differs from `name`.
  std::string reference;
  /// A number that effects and cameras pick nodes by.
  int renderLayer = 0;

  /// None for the top nodes of a scene.
  Node* Parent() const;
  const std::vector<std::unique_ptr<Node>>& Children() const { return children; }
  Scene* GetScene() const { return scene; }
  /// No parent puts it on top of its scene's tree.
  void SetParent(Node* parent, Keep keep = Keep::Local);
  void MoveToScene(Scene& target);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  /// A new child, active and empty.
  Node& AddChild(std::string childName = {});
  /// Takes over a tree that belongs to nobody yet; its components awake inside this call.
  Node& Adopt(std::unique_ptr<Node> tree);

  /// Gone from every look-up at once; the memory goes at the end of the frame.
  void Destroy();

  // ---- activity

  void SetActive(bool active);
  bool IsSelfActive() const { return isSelfActive; }
  /// Active with all its ancestors, in a scene.
  bool IsActive() const { return isActive; }

  // ---- components

  template <class T, class... Args>
  T& Add(Args&&... args) {
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    T& component = *made;
    AddComponent(std::move(made));
    return component;
  }
  void AddComponent(std::unique_ptr<Component> component);

  /// The first component that is a T; T may be an interface.
  template <class T>
  T* Get() const {
    for (const auto& component : components) {
      if (component->IsGone()) continue;
      if (auto* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }
  template <class T>
  T& GetOrAdd() {
    T* found = Get<T>();
    return found ? *found : Add<T>();
  }
  /// All components that are a T, in their order.
  template <class T>
  std::vector<T*> GetAll() const {
    std::vector<T*> found;
    CollectHere(found);
    return found;
  }
  /// The nearest one on this node or above it.
  template <class T>
  T* GetAbove(bool withInactive = false) const {
    for (const Node* at = this; at; at = at->above) {
      if (!withInactive && !at->isActive) continue;
      if (T* found = at->Get<T>()) return found;
    }
    return nullptr;
  }
  /// All components on this node and below it that are a T, in drawing order.
  template <class T>
  std::vector<T*> GetBelow(bool withInactive = false) const {
    std::vector<T*> found;
    CollectBelow(found, withInactive);
    return found;
  }
  template <class T>
  T* GetFirstBelow(bool withInactive = false) const {
    const auto found = GetBelow<T>(withInactive);
    return found.empty() ? nullptr : found.front();
  }

  // ---- look-ups by name

  /// "Content/Buttons/Yes": one name a step, inactive ones too.
  Node* Find(std::string_view path) const;
  /// The first node of this name below this one, inactive ones too.
  Node* FindBelow(std::string_view wanted) const;

  // ---- placement

  /// The anchors are shares of the parent's rectangle; the size is added to what they span; the pivot is the point
  /// that lies at the position, measured from the anchors, and around which it turns and scales.
  struct Placement {
    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    Vec2 position;
    Vec2 size;
    friend bool operator==(const Placement&, const Placement&) = default;
  };
  const Placement& GetPlacement() const { return placement; }
  void SetPlacement(const Placement& next);
  /// Leaves this much free on each side.
  Node& FillParent(Vec2 margin = {});

  /// The pivot's place as measured from the anchors.
  Vec2 AnchoredPosition() const { return placement.position; }
  void SetAnchoredPosition(Vec2 position);
  /// Where that is measured from, seen from the parent's pivot. It goes with the parent's edges.
  Vec3 AnchorPoint() const;
  /// The pivot's place as measured from the parent's pivot.
  Vec3 Position() const;
  void SetPosition(Vec3 position);
  Vec3 Rotation() const { return rotation; }
  void SetRotation(Vec3 degrees);
  Vec3 Scale() const { return scale; }
  void SetScale(Vec3 next);
  /// How far the edges stand inside the anchors: left, bottom; right and top are negative inside.
  Vec2 OffsetMin() const;
  Vec2 OffsetMax() const;
  void SetOffsets(Vec2 offsetMin, Vec2 offsetMax);

  Vec2 Size() const { return GetRect().Size(); }
  /// Makes it this large whatever its anchors span.
  void SetSize(Vec2 size);
  /// Its rectangle around its own pivot.
  Box GetRect() const;

  const Affine& WorldMatrix() const;
  Vec3 WorldPosition() const { return WorldMatrix().place; }
  Vec2 ToLocal(Vec2 worldPoint) const;
  /// The bounds of its rectangle in its scene.
  Box WorldBounds() const;

 private:
  template <class T>
  void CollectHere(std::vector<T*>& found) const {
    for (const auto& component : components) {
      if (component->IsGone()) continue;
      if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
    }
  }
  template <class T>
  void CollectBelow(std::vector<T*>& found, bool withInactive) const {
    if (!withInactive && !isActive) return;
    CollectHere(found);
    for (const auto& child : children) child->CollectBelow(found, withInactive);
  }

  std::unique_ptr<Node> Detach();
  void EnterScene(Scene* next);
  /// Brings activity below in line with this node and its ancestors.
  void RefreshActivity();
  void BeDestroyed();
  /// Its rectangle or matrix, or an ancestor's, has changed.
  void MarkMoved();
  Vec2 ParentSize() const;

  Node* above = nullptr;
  Scene* scene = nullptr;
  std::vector<std::unique_ptr<Node>> children;
  std::vector<std::unique_ptr<Component>> components;
  bool isSelfActive = true;
  bool isActive = false;

  Placement placement;
  float depth = 0;
  Vec3 rotation;
  Vec3 scale{1, 1, 1};
  mutable Affine worldMatrix;
  mutable Vec2 cachedSize;
  mutable bool isMatrixKnown = false;
  mutable bool isSizeKnown = false;

  friend class Scene;
  friend class Scenes;
  friend class Component;
};

}  // namespace engine
