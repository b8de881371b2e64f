/*
 * Runs the first, regular and late steps of components, and keeps destroyed nodes until they may
 * be freed. Add() puts a component on two lists: RunStarts() works off one, and the other serves
 * the updates once isStarted is set. RunLateUpdates() ends by dropping entries that need no more
 * calls.
 */
#include "engine/scene/steps.h"

#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace engine {

Steps::Steps() = default;
Steps::~Steps() = default;

void Steps::Add(Component& component) {
  components.emplace_back(&component);
  unstarted.emplace_back(&component);
}

void Steps::RunStarts() {
  std::vector<Ref<Component>> waiting;
  // What a first step makes has its own first step in this frame, too.
  for (size_t i = 0; i < unstarted.size(); ++i) {
    // A copy, since Start may add components and make the list move its elements.
    const Ref<Component> component = unstarted[i];
    if (!component) continue;
    if (!component->IsActive()) {
      // Inactive ones keep waiting until a later frame finds them active.
      waiting.push_back(component);
      continue;
    }
    component->isStarted = true;
    component->Step("Start", &Component::Start);
  }
  unstarted = std::move(waiting);
}

template <class Step>
void Steps::ForEach(Step step) {
  // Components added during the pass are left for the next one. Indices stay valid even if the
  // list grows.
  const size_t count = components.size();
  for (size_t i = 0; i < count; ++i) {
    Component* component = components[i].Get();
    if (component && component->isStarted && component->IsActive()) step(*component);
  }
}

void Steps::RunUpdates() {
  ForEach([](Component& component) {
    if (component.hasUpdate) component.Step("Update", &Component::Update);
  });
}

void Steps::RunLateUpdates() {
  ForEach([](Component& component) {
    if (component.hasLateUpdate) component.Step("LateUpdate", &Component::LateUpdate);
  });
  std::erase_if(components, [](const Ref<Component>& component) {
    return !component || (component->isStarted && !component->hasUpdate && !component->hasLateUpdate);
  });
}

void Steps::Bury(std::unique_ptr<Node> node) { buried.push_back(std::move(node)); }

void Steps::FreeBuried() {
  // Freeing one may bury another.
  while (!buried.empty()) std::exchange(buried, {});
}

}  // namespace engine
