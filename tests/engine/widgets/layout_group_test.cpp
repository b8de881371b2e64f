/*
 * Places children in groups of different shapes and compares where they end up, measured from the
 * group's upper left corner. A group is arranged either directly through Arrange or by a frame of
 * the app, and both ways are used here. The fixture's group is 400 by 300, and the expected
 * numbers follow from that. Children with a size of their own, open ones and ones with a
 * LayoutElement are treated differently, so the tests mix them.
 */
#include "engine/widgets/layout_group.h"

#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout_element.h"
#include "tests/engine/widgets/touched_app.h"

using namespace engine;

namespace {

class LayoutGroupTest : public TouchedApp {
 protected:
  /// From the left and the top of the group.
  static Box PlaceOf(const Node& child) {
    // World heights grow upward, but the result counts down from the group's top. A child 40 high
    // that begins 10 below the top has top 10 and bottom 50.
    const Box outer = child.Parent()->WorldBounds(), inner = child.WorldBounds();
    return {inner.left - outer.left, outer.top - inner.bottom, inner.right - outer.left, outer.top - inner.top};
  }
  // A child that fills its parent has no size of its own, which is how the group knows that it may
  // share out space to it.
  Node& AddOpen(Node& parent) { return parent.AddChild().FillParent(); }

  Node& node = Put({0, 0}, {400, 300});
  LayoutGroup& group = node.Add<LayoutGroup>();
};

/// left, lower edge, right, upper edge; down from the top.
void ExpectBox(const Box& place, const Box& expected) {
  EXPECT_NEAR(place.left, expected.left, 0.01);
  EXPECT_NEAR(place.bottom, expected.bottom, 0.01);
  EXPECT_NEAR(place.right, expected.right, 0.01);
  EXPECT_NEAR(place.top, expected.top, 0.01);
}

TEST_F(LayoutGroupTest, LinesStandWhereTheyAreAligned) {
  Node& a = Put({0, 0}, {100, 40}, {}, &node);
  Node& hidden = Put({0, 0}, {100, 40}, {}, &node);
  Node& b = Put({0, 0}, {60, 80}, {}, &node);
  // A hidden child takes neither room nor spacing: in the first row a ends at 120 and b begins at
  // 130.
  hidden.SetActive(false);
  group.spacing = {10, 10};
  group.padding = {20, 0, 0, 10};  // left and top
  const struct {
    LayoutGroup::Shape shape;
    Vec2 align;
    Box a, b;
  } cases[] = {
      {LayoutGroup::Shape::Row, {0, 1}, {20, 50, 120, 10}, {130, 90, 190, 10}},
      {LayoutGroup::Shape::Row, {1, 0}, {230, 300, 330, 260}, {340, 300, 400, 220}},
      {LayoutGroup::Shape::Column, {0.5f, 1}, {160, 50, 260, 10}, {180, 140, 240, 60}},
      {LayoutGroup::Shape::Column, {0, 0}, {20, 210, 120, 170}, {20, 300, 80, 220}},
  };
  for (const auto& [shape, align, placeA, placeB] : cases) {
    group.shape = shape;
    group.align = align;
    app.Frame(frame);
    ExpectBox(PlaceOf(a), placeA);
    ExpectBox(PlaceOf(b), placeB);
  }
}

TEST_F(LayoutGroupTest, AGridBreaksItsLines) {
  group.shape = LayoutGroup::Shape::Grid;
  group.cell = {120, 50};
  group.spacing = {10, 20};
  group.align = {0, 1};
  Node* children[5];
  for (Node*& child : children) child = &Put({0, 0}, {1, 1}, {}, &node);
  // Three cells of 120 with two gaps of 10 need 380 of the 400, so the fourth child begins a new
  // line at 50 + 20 = 70. The cell replaces the children's own size of 1 by 1.
  group.Arrange();
  ExpectBox(PlaceOf(*children[2]), {260, 50, 380, 0});
  ExpectBox(PlaceOf(*children[3]), {0, 120, 120, 70});
  group.columns = 2;
  // With two columns the fifth child is in the third line, at 2 * 70 = 140.
  group.Arrange();
  ExpectBox(PlaceOf(*children[4]), {0, 190, 120, 140});
}

TEST_F(LayoutGroupTest, WhatHasNoSizeSharesTheRest) {
  group.shape = LayoutGroup::Shape::Row;
  Node& a = AddOpen(node);
  Node& fixed = Put({0, 0}, {100, 40}, {}, &node);
  Node& b = AddOpen(node);
  // The fixed child takes 100, and the other 300 are halved.
  group.Arrange();
  ExpectBox(PlaceOf(a), {0, 300, 150, 0});
  ExpectBox(PlaceOf(fixed), {150, 40, 250, 0});
  ExpectBox(PlaceOf(b), {250, 300, 400, 0});
  // Again and again the same.
  const Node::Placement settled = b.GetPlacement();
  // Arranging gives the open children a width. Later frames must not take it for a size of their
  // own, or the shares would drift.
  Frames(3);
  EXPECT_EQ(b.GetPlacement(), settled);
}

TEST_F(LayoutGroupTest, WishesGiveWayDownToTheirMinimum) {
  group.shape = LayoutGroup::Shape::Row;
  Node& a = Put({0, 0}, {5, 40}, {}, &node);
  Node& b = Put({0, 0}, {5, 40}, {}, &node);
  auto& wish = a.Add<LayoutElement>();
  wish.preferred = {300, -1};
  wish.minimum = {100, 60};
  b.Add<LayoutElement>().preferred = {200, -1};
  // The wishes make 500 for a width of 400. The first gives up the missing 100 and stands at 200,
  // still above its minimum, while its minimum height lifts it from 40 to 60.
  group.Arrange();
  ExpectBox(PlaceOf(a), {0, 60, 200, 0});
  ExpectBox(PlaceOf(b), {200, 40, 400, 0});
  // Now the minimum stops it at 250, though the row has less than both want.
  wish.minimum = {250, 20};
  group.Arrange();
  EXPECT_FLOAT_EQ(a.Size().x, 250);
  EXPECT_FLOAT_EQ(a.Size().y, 20) << "a smaller minimum lets it shrink again";
}

TEST_F(LayoutGroupTest, LongWordsGiveWayToTheirNeighbours) {
  auto& words = AddOpen(node).Add<Label>();
  words.SetFit({.wraps = true});
  words.node->Add<LayoutElement>().minimum = {-1, 40};
  Node& next = Put({0, 0}, {50, 40}, {}, &node);
  words.SetText("a");
  group.Arrange();
  EXPECT_FLOAT_EQ(words.node->Size().y, 40);
  // So many words want more than the group's height. They have to leave the neighbour its 40,
  // which then lies from 260 to 300.
  for (int i = 0; i < 500; ++i) words.SetText(words.Text() + " word");
  group.Arrange();
  ExpectBox(PlaceOf(next), {175, 300, 225, 260});
}

TEST_F(LayoutGroupTest, IsRightInItsFirstPicture) {
  auto& button = Put({0, -200}, {100, 100}).Add<Button>();
  const Node* last = nullptr;
  // The group is made in the middle of a frame, while the tap is handled, and has to be arranged
  // before that frame is drawn.
  button.clicked.Subscribe(button, [&] {
    Node& made = Put({0, 0}, {400, 100});
    made.Add<LayoutGroup>().shape = LayoutGroup::Shape::Row;
    for (int i = 0; i < 3; ++i) last = &Put({0, 0}, {100, 100}, {}, &made);
  });
  Box seen;
  // Records the place at the moment of drawing. Three children of 100 are centred in 400, so the
  // last begins at 50 + 200 = 250.
  app.draw = [&] { seen = last ? PlaceOf(*last) : Box{}; };
  Tap({0, -200});
  ExpectBox(seen, {250, 100, 350, 0});
}

TEST_F(LayoutGroupTest, GrowsWithWhatItHolds) {
  Node& inner = AddOpen(node);
  auto& rows = inner.Add<LayoutGroup>();
  rows.spacing = {0, 10};
  Put({0, 0}, {50, 100}, {}, &inner);
  Node& below = Put({0, 0}, {50, 50}, {}, &node);
  // The height now comes from the children: 100 + 50 = 150. The second row makes the inner group
  // 210 high, and the outer one must follow to 260 in the same frame.
  group.fitsHeight = true;
  app.Frame(frame);
  EXPECT_FLOAT_EQ(node.Size().y, 150);
  Put({0, 0}, {50, 100}, {}, &inner);
  app.Frame(frame);
  EXPECT_FLOAT_EQ(node.Size().y, 260);
  ExpectBox(PlaceOf(below), {175, 260, 225, 210});
}

}  // namespace
