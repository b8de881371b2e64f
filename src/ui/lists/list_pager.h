#pragma once

#include <algorithm>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

/// The pager below a list that is shown page by page: the page's number, and arrows. Hidden when there is only one
/// page.
///
///   <use name="pager" template="lists/Pager" at="bottom 0 24" size="fill-48 72"/>
class ListPager : public Component {
 public:
  static constexpr const char* MESSAGE_PAGE_COUNT = "{0} / {1}";

  Ref<Label> txtPager;
  Ref<Button> btnPageNext, btnPageBack;
  /// An arrow leads to another page.
  Signal<> turned;

  /// A page that isn't there becomes the nearest that is.
  void Initialize(size_t recordCount, int recordsPerPage, int page = 0);
  int CurrentPage() const { return currentPage; }
  /// The records of the present page, out of all.
  template <class T>
  std::vector<T> Cut(const std::vector<T>& all) const {
    const size_t begin = std::min(all.size(), static_cast<size_t>(currentPage * perPage));
    const size_t end = std::min(all.size(), begin + static_cast<size_t>(perPage));
    return {all.begin() + static_cast<std::ptrdiff_t>(begin), all.begin() + static_cast<std::ptrdiff_t>(end)};
  }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Turn(int steps);
  void ShowPage(int page);

  int perPage = 1, maxPage = 0, currentPage = 0;
};

}  // namespace Zeph
