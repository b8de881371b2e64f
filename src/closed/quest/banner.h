#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

class RowPicture;
struct m_Banner;

/// A picture that leads somewhere, in one of five sizes (layouts/banner).
class Banner : public Component {
 public:
  enum BannerSize { N = 1, S = 2, SS = 3, HA = 4, HB = 5 };
  enum ActionType { Display = 1, Dialog = 2, Page = 3, External = 4 };
  enum PageId { Home = 1, Gacha = 2, Quest = 3, Shop = 4, Partner = 5, News = 6, Event = 7 };

  Ref<RowPicture> bannerBG;
  /// The title, on a plate that is hidden without one.
  Ref<Label> title;
  Ref<Node> plate;

  void Initialize(const m_Banner& row, Action clickEvent);
  void SetTitle(const std::string& text);

  void Wire(Wires& w) override;
};

/// Makes banners of the rows of m_banner. Without a row there is none.
namespace BannerCreator {

Ref<Banner> Create(const Row<m_Banner>& row, Node& parent);
Ref<Banner> Create(int bannerId, Node& parent);
/// In the order of the table.
std::vector<Ref<Banner>> Create(const std::vector<int>& bannerIds, Node& parent);
/// A banner whose tap runs this action instead of the row's.
Ref<Banner> CreateCustom(int bannerId, Node& parent, Action action);

/// The action that the row gives to a tap.
Action CreateAction(const m_Banner& row);
/// The end of the layout's name for a banner of this size.
std::string GetSize(int size);
/// The page for a Banner::PageId; empty for any other number.
std::string GetPageName(int index);

}  // namespace BannerCreator
}  // namespace Zeph
