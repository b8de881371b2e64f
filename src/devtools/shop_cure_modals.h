#pragma once

#include <string>

#include "data/item_data.h"
#include "shop/shop_question.h"

namespace engine {
class Label;
}

namespace Zeph {

class DialogPaper;

/// Whether an item, or stones, shall go for new strength. No quest of this edition takes any.
namespace Shop {

/// What one recovery takes.
inline constexpr int stonesAtOnce = 3;

/// What both forms tell.
class ShopCureModal : public ShopQuestion {
 public:
  Ref<Label> txtTop, txtItemHaving, txtStamina;
  /// Where stones are paid with, the law wants its link. `noLink` is there without it.
  Ref<Button> btnSpecificCommercialTransaction;
  Ref<Node> link, noLink;

  void Wire(Wires& w) override;

 protected:
  /// How much of something the player has, and what one recovery takes.
  struct Price {
    Price(ItemData::Category category, int itemId);
    std::string Question() const;
    std::string HeldAndLeft() const;

    std::string name, unit;
    int held, cost;
  };

  void Awake() override;
  void Ask(const std::string& question, ItemData::Category category, Action ok, Action cancel);

 private:
  Ref<DialogPaper> paper;
};

/// The one in use: says why, too.
class ShopCureModalController2 : public ShopCureModal {
 public:
  void Initialize(ItemData::Category category, int itemId, Action ok, Action cancel, const std::string& txt);
  /// Only closes it.
  void OnClickBackKey() override { BaseDialogContent::OnClickBackKey(); }
};

/// The older one, with a title.
class ShopCureModalController : public ShopCureModal {
 public:
  Ref<Label> txtCure, txtHaving2;

  /// Without a text the title names the item.
  void Initialize(ItemData::Category category, int itemId, Action ok, Action cancel, const std::string& txt);

  void Wire(Wires& w) override;
};

}  // namespace Shop

namespace CommonDialog {

/// The player is too weak for a quest. "No" changes nothing.
void ShopStaminaCureModal(ItemData::Category category, int itemId, Action callbackOk);

}  // namespace CommonDialog
}  // namespace Zeph
