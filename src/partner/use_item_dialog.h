#pragma once

#include "ui/dialogs/base_use_item_modal.h"

namespace Zeph::Partner {

/// Asks how many stones the player gives for more room: three buy five places, until there are 400. What he chooses
/// is noted at once (Model::Member::ConsumeStone); who opens the dialog adds the buttons and sends for the room.
///
///   const auto dialog = UseItemDialog::Create();
///   dialog->SetPositiveBtn("使う", [] {
///     DialogManager::Instance()->Dismiss();
///     UseItemDialog::MemberLimitUpApi();
///   });
class UseItemDialog : public BaseUseItemModal {
 public:
  /// Not shown yet; none when the layout is missing.
  static Ref<UseItemDialog> Create();
  /// Asks the server for the room that was chosen last.
  static void MemberLimitUpApi();
  /// The places that so many stones buy.
  static int PlacesFor(int stones);

  /// Stones.
  int ConsumeCount() const;

 protected:
  void Awake() override;
  void UpDateData() override;
};

}  // namespace Zeph::Partner
