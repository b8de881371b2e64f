#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "ui/lists/list_pager.h"

namespace engine {
class Button;
class Label;
class Pager;
}  // namespace engine

namespace Zeph::Partner {

/// Pages of pictures in rows and columns. Only visible pages are active, and a page reads its pictures when it is
/// first shown, so that a full album opens as fast as an empty one.
///
///   <node name="slider" is="StillGroupSliderComponent" cell="gallery/Still" columns="3" rows="3" side="24" gap="14 16">
///
/// A cell is a button. It is as wide as the columns leave room, and as high as its row.
class StillGroupSliderComponent : public Component {
 public:
  Ref<Pager> snap;
  Ref<Label> txtPage;
  Ref<Button> btnNextPage, btnPrevPage;
  /// A layout may go without these.
  Ref<Button> btnFirstPage, btnLastPage;

  std::string cell;
  /// How the page's number is written.
  std::string pageCount = ListPager::MESSAGE_PAGE_COUNT;
  int columns = 1, rows = 1;
  /// The margin beside the columns, and the gap between two cells.
  float side = 0;
  Vec2 gap;

  template <class T>
  using On = std::function<void(const std::type_identity_t<T>&)>;
  template <class T>
  using Draw = std::function<void(Node& cell, const std::type_identity_t<T>&)>;
  /// Replaces what is shown by these records, and begins with a page. A page out of range gives the last one.
  template <class T>
  void Initialize(std::vector<T> records, Draw<T> draw, On<T> tapped, int page = 0) {
    const auto all = std::make_shared<const std::vector<T>>(std::move(records));
    Initialize(
        all->size(), [all, draw = std::move(draw)](Node& made, size_t index) { draw(made, all->at(index)); },
        [all, tapped = std::move(tapped)](size_t index) { tapped(all->at(index)); }, page);
  }
  int MaxPage() const;
  int CurrentPage() const;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Initialize(size_t size, std::function<void(Node&, size_t)> draw, std::function<void(size_t)> tapped,
                  int page);
  int PageSize() const { return columns * rows; }
  void ShowInSight();
  void SetPager(int page);
  Routine FillNeighbours(int page);
  void Fill(int page);
  void AddCell(Node& page, size_t index);

  size_t count = 0;
  std::function<void(Node&, size_t)> drawCell;
  std::function<void(size_t)> onTapped;
  Routine filling;
};

}  // namespace Zeph::Partner
