#pragma once

#include <string>

#include "closed/shop/shop_question.h"
#include "data/item_data.h"

namespace engine {
class Label;
}

namespace Zeph {

class DialogPaper;

/// Asks whether to use an item, or stones, to restore stamina. No quest of this edition takes any.
namespace Shop {

/// What one recovery takes.
inline constexpr int stonesAtOnce = 3;

/// What both forms of the dialog have in common.
class ShopCureModal : public ShopQuestion {
 public:
  Ref<Label> txtTop, txtItemHaving, txtStamina;
  /// The link to the legal notice, which a payment with stones needs; `noLink` fills its place otherwise.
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

/// The form in use, which also gives the reason.
class ShopCureModalController2 : public ShopCureModal {
 public:
  void Initialize(ItemData::Category category, int itemId, Action ok, Action cancel, const std::string& txt);
  /// The back key only closes the dialog.
  void OnClickBackKey() override { BaseDialogContent::OnClickBackKey(); }
};

/// The older form, with a title.
class ShopCureModalController : public ShopCureModal {
 public:
  Ref<Label> txtCure, txtHaving2;

  /// Without a text the title names the item.
  void Initialize(ItemData::Category category, int itemId, Action ok, Action cancel, const std::string& txt);

  void Wire(Wires& w) override;
};

}  // namespace Shop

namespace CommonDialog {

/// Says that the player's stamina isn't enough for a quest, and offers to restore it. "No" changes nothing.
void ShopStaminaCureModal(ItemData::Category category, int itemId, Action callbackOk);

}  // namespace CommonDialog
}  // namespace Zeph
