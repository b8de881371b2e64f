#pragma once

#include <memory>
#include <vector>

#include "engine/base/object.h"

namespace engine {

class Component;
class Node;

/// Calls the components' steps in each frame, in the order in which they awoke. Destroyed ones are kept until the
/// frame ends.
class Steps {
 public:
  Steps();
  ~Steps();

  void Add(Component& component);
  void RunStarts();
  void RunUpdates();
  void RunLateUpdates();

  void Bury(std::unique_ptr<Node> node);
  void FreeBuried();

 private:
  template <class Step>
  void ForEach(Step step);

  std::vector<Ref<Component>> components;
  std::vector<Ref<Component>> unstarted;
  std::vector<std::unique_ptr<Node>> buried;
};

}  // namespace engine
