#pragma once

#include <string>
#include <vector>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
class Node;
}  // namespace engine

namespace Zeph {

class DialogPaper;
class MemberThumbnailView;
class RowPicture;
struct m_Birthday_Incentive;

namespace Birthday {

/// A gift: a partner's card or an item.
class BirthdayGift : public Component {
 public:
  Ref<MemberThumbnailView> partnerObj;
  Ref<Node> itemObj;
  Ref<RowPicture> itemIcon;

  /// Shows the gift and answers its name.
  std::string Show(const m_Birthday_Incentive& gift);

  void Wire(Wires& w) override;
};

/// What the player gets on his birthday: one gift, or two.
class BirthdayModal : public BaseDialogContent {
 public:
  Ref<Button> btnOK;
  Ref<Label> titleText, messageText;
  std::vector<Ref<BirthdayGift>> gifts;

  /// Shows rows of m_birthday_incentive, by their ids. The callback runs once the player has seen them; at once
  /// when there is nothing to see.
  static void Open(const std::string& titleText, const std::vector<int>& ids, Action callback);

  void OnClickBackKey() override { Close(); }
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void SetIncentiveData(const std::vector<m_Birthday_Incentive>& rows);
  void Close() { CloseAnd(callBack); }

  Ref<DialogPaper> paper;
  Action callBack;
};

}  // namespace Birthday
}  // namespace Zeph
