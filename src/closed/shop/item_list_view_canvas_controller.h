#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

class ScrollListController;

namespace ItemListView {

/// The items that the player has.
class ItemListViewController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "ItemListView";

  Ref<ScrollListController> scrollController;
  /// Shown to a player who has never had an item.
  Ref<Node> itemNoneMessage;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void SetDataList();
};

}  // namespace ItemListView
}  // namespace Zeph
