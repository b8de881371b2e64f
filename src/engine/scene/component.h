#pragma once

#include <functional>
#include <string_view>
#include <utility>

#include "engine/base/object.h"
#include "engine/base/routine.h"

namespace engine {

class Node;
class Wires;

/// What a node does. Its steps, in the order of its life:
///   Wire       names its references and settings, for a component that a layout places (before it, WireBase does
///              the same for a base class, so that nobody who overrides Wire has to think of it)
///   Awake      once, inside the instantiation (for an inactive node: when it is first activated)
///   OnEnable   whenever it becomes enabled on an active node
///   Start      once, before its first Update
///   Update     once a frame; LateUpdate after everybody's updates, tweens and routines
///   OnDisable, OnDestroy
class Component : public Object {
 public:
  Component();
  ~Component() override;

  /// The node that carries it, for its whole life.
  Node* node = nullptr;

  bool IsEnabled() const { return isEnabled; }
  void SetEnabled(bool enabled);
  /// Enabled, and its node active with all its ancestors.
  bool IsActive() const;

  /// Runs with this component: it ends when the component is destroyed or its node becomes inactive.
  /// On an inactive node it doesn't start.
  void StartRoutine(Routine routine);
  /// The handle is in the slot before the first piece runs.
  void StartRoutine(Routine& slot, Routine routine);
  void StopRoutines();

  virtual void Wire(Wires&) {}
  virtual void WireBase(Wires&) {}
  /// Called by name from an animation; answers whether the component knows the event.
  virtual bool OnEvent(std::string_view) { return false; }

 protected:
  virtual void Awake() {}
  virtual void OnEnable() {}
  virtual void Start() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}

 private:
  /// Runs the steps that follow from whether its node is active.
  void Refresh();
  void Remove();
  void Step(std::string_view name, void (Component::*step)());

  bool isEnabled = true;
  bool isAwake = false;
  bool isOn = false;  // between OnEnable and OnDisable
  bool isStarted = false;
  // These are overridden all the same, but can't be called: whoever has only the empty steps isn't asked again.
  virtual void Update() { hasUpdate = false; }
  virtual void LateUpdate() { hasLateUpdate = false; }
  bool hasUpdate = true;
  bool hasLateUpdate = true;

  friend class Node;
  friend class Steps;
};

}  // namespace engine
