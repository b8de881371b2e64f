#include "quest/still_dialog.h"

#include "core/config/quest.h"
#include "data/tables/partners.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Quest {
namespace {

const Kind<StillDialog> kind("StillDialog");

constexpr int firstEnding = 9053;  // follows the five digits of the person's number

}  // namespace

void StillDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(imgThumbnail, "imgThumbnail")(btnOK, "btnOK");
}

void StillDialog::Awake() {
  BaseDialogContent::Awake();
  OnTap(*btnOK, *this, [] { DialogManager::Instance()->DismissAll(); });
}

void StillDialog::OnClickBackKey() { DialogManager::Instance()->DismissAll(); }

Ref<StillDialog> StillDialog::Create(const CharaSelectData& partner) {
  const auto dialog = DialogManager::Instance()->CreateCustomDialog<StillDialog>("quest/StillDialog");
  if (dialog) dialog->SetUp(partner);
  return dialog;
}

void StillDialog::SetUp(const CharaSelectData& partner) {
  const auto person = DataAccess::GetChara(partner.member_id);
  if (!person) return;
  for (const int ending : DataAccess::GetClearedBranch(partner.main_member_id)) {
    const int place = ending - GameConfig::Quest::BadEnd;
    const int still = person->chara_id * 100000 + firstEnding + place;
    const auto& picture = imgThumbnail.at(place);
    picture->node->Parent()->SetActive(true);
    picture->Show("image/still/" + std::to_string(still) + "/thumbnail.jpg");
  }
}

}  // namespace Zeph::Quest
