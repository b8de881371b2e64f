#pragma once

#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "storylibrary/still_records.h"

namespace engine {
class Button;
class Label;
class Pager;
}  // namespace engine

namespace Zeph::Partner {

/// The album's pages, nine stills each. Only what is in sight is active, and a page gets its stills when it is
/// first needed: a thick album opens as fast as a thin one.
class StillGroupSliderComponent : public Component {
 public:
  static constexpr int GRID_VIEW_NUM = 9;

  Ref<Pager> snap;
  Ref<Label> txtPage;
  Ref<Button> btnNextPage, btnPrevPage;
  /// A layout may go without these.
  Ref<Button> btnFirstPage, btnLastPage;
  Signal<const StillData&> tapped;

  /// These and no others.
  void Initialize(std::vector<StillData> next, int page = 0);
  int MaxPage() const;
  int CurrentPage() const;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void ShowInSight();
  void SetPager(int page);
  Routine FillNeighbours(int page);
  void Fill(int page);
  void AddStill(Node& page, size_t index);

  std::vector<StillData> stills;
  Routine filling;
};

}  // namespace Zeph::Partner
