#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/node.h"

namespace engine {
class Pager;
class Toggle;
}  // namespace engine

namespace Zeph {

/// A row of dots, one a page.
///
///   <row name="indicatorParent" is="PageIndicator" at="bottom 0 120" size="592 20" spacing="12"/>
class PageIndicator : public Component {
 public:
  /// The layout of a dot.
  std::string indicator = "lists/PageDot";
  Ref<Node> indicatorParent;
  std::vector<Ref<Toggle>> toggles;

  /// With a parent, the row of dots moves below that node and keeps its place on the screen.
  void Initialize(int count, int index, Node* parent = nullptr);
  /// One for each of its pages; from now on the lit one is that of the current page.
  void Follow(Pager& pager);
  /// Without such a dot nothing changes.
  void SetIndex(int index);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
