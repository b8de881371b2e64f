#pragma once

#include <optional>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace engine {

/// Lays the active children of its node out in a row, a column or a grid, each frame before it is drawn.
///
///   <row at="bottom 0 36" size="480 92" spacing="16"> <button .../> <button .../> </row>
///
/// A child with a size keeps it. One without a size gets what its words or its own row need; anything else without
/// a size shares the room that is left. A group without a size becomes as large as what it holds.
class LayoutGroup : public Component {
 public:
  enum class Shape { Row, Column, Grid };

  Shape shape = Shape::Column;
  Vec2 spacing;
  Box padding;
  /// Where the children stand in the room that is left: 0 is left and bottom, 1 right and top.
  Vec2 align{0.5f, 1};
  /// Of a grid: the size of a place, and how many are side by side; 0: as many as there is room for.
  Vec2 cell{100, 100};
  int columns = 0;
  bool fitsWidth = false, fitsHeight = false;

  /// Arranges the children at once, for code that needs their places before the frame is drawn.
  void Arrange();
  /// What its children need, with the padding.
  Vec2 PreferredSize() const;

 protected:
  void OnEnable() override;
  void LateUpdate() override;

 private:
  struct Item {
    Node* child = nullptr;
    Vec2 size;
    Vec2 place;              // right and down from the first one
    float slack = 0;         // what it can do without
    bool takesRest = false;  // shares what is left along the line
    bool fills = false;      // is as large as the group across it
  };
  struct Plan {
    std::vector<Item> items;
    Vec2 size;
  };
  Plan MakePlan() const;
  void PlanLine(Plan& plan) const;
  void PlanGrid(Plan& plan) const;
  Item Ask(Node& child) const;
  std::optional<float> Need(const Node& child, bool isX) const;
  Vec2 Room() const;
};

}  // namespace engine
