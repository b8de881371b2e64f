#pragma once

#include <functional>
#include <vector>

#include "closed/shop/shop_question.h"
#include "core/config/shop.h"
#include "data/item_data.h"

namespace engine {
class Label;
class Node;
}  // namespace engine

namespace Zeph {

class DialogPaper;
class MemberThumbnailView;

/// Trading tickets for partners. No page of this edition does that.
namespace Shop {

/// Asks whether to trade so many of an item for a partner's card.
class ShopCheckTradeMemberModalController : public ShopQuestion {
 public:
  Ref<MemberThumbnailView> memberThumbnailView;
  Ref<Label> txtCheckBuyItem, txtItemCount, txtTicketCount;

  void Initialize(int memberId, ItemData::Category requirementItemCategory, int requirementItemId, int needCount,
                  Action ok, Action cancel);

  void Wire(Wires& w) override;

 private:
  Ref<DialogPaper> paper;
};

/// Stands for the cards of one attribute. Its owner switches it on and off:
///
///   <use template="devtools/AttributeTab" attr="2" sign="mark-umi"/>
class ShopAttributeTabComponent : public Component {
 public:
  using TabAttribute = GameConfig::Shop::TabAttribute;
  using Selected = std::function<void(int attribute)>;

  /// What is shown while the tab is off, and while it is on.
  std::vector<Ref<Node>> objTabArray;
  /// Covers it while it can't be chosen. May be missing.
  Ref<Node> objUnEnabled;
  TabAttribute attr = TabAttribute::ALL;

  /// An invalid tab always stays off.
  void Initialize(Selected selected, bool isInvalid);
  void SetTabInvalid();
  void SetTabOn() { SwitchTab(true); }
  void SetTabOff() { SwitchTab(false); }

  void Wire(Wires& w) override;

 private:
  void SwitchTab(bool on);

  bool isActive = false;
};

}  // namespace Shop
}  // namespace Zeph
