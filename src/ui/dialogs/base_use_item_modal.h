#pragma once

#include <string>
#include <vector>

#include "ui/dialogs/dialog_extension.h"

namespace engine {
class Label;
}

namespace Zeph {

class RowPicture;

/// One line below the chooser: what it is about, and its value.
class UseItemDialogMessage : public Component {
 public:
  Ref<Label> txtMessage;
  /// May be missing.
  Ref<Label> txtValue;

  void Wire(Wires& w) override;
};

/// Asks how many of an item to use at once.
class BaseUseItemModal : public DialogExtension {
 public:
  Ref<Label> msgUp;
  std::vector<Ref<UseItemDialogMessage>> msgDown;
  Ref<RowPicture> icon;
  Ref<Button> btnAdd;
  Ref<Button> btnDec;
  Ref<Label> txtCount;
  /// Seconds for which further taps are ignored after a tap.
  float tapSeconds = 0;

  /// `consumeItemAmount` is what one step of the chooser takes from the player's items.
  void Initialize(int nowItemAmount, int limitItemCount, int consumeItemAmount);
  int GetExchangeCount() const { return exchangeCount; }

  BaseUseItemModal* SetMessageUp(const std::string& msg);
  BaseUseItemModal* SetMessageDown(int index, const std::string& msg);
  /// Shows the picture of an item of an ItemData::Category.
  BaseUseItemModal* SetItemImage(int itemCategory, int itemId);

  void OnAddButton() { Choose(exchangeCount + 1); }
  void OnDecButton() { Choose(exchangeCount - 1); }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  virtual void UpDateData();

 private:
  void Choose(int count);

  int nowItemAmount = 0;
  int consumeItemAmount = 0;
  int limitExchangeCount = 1;
  int exchangeCount = 1;
};

}  // namespace Zeph
