/*
 * Opens a dialog about one partner and fills its labels from his row. ShowProfile creates the
 * dialog, notes it in a reference shared by the whole file, fills it and then shows it; a tap on
 * btnSelf dismisses it.
 */
#include "closed/quest/profile.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Quest {
namespace {

const Kind<Profile> kind("Profile");

// Nothing here resets this, so the next profile opens once the reference itself tests false.
Ref<Profile> shown;

}  // namespace

void Profile::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(Kana, "Kana")(CharaName, "CharaName")(Cv, "Cv")(Birth, "Birth")(Job, "Job")(Personal, "Personal");
  w(btnSelf, "btnSelf");
}

void Profile::Awake() {
  BaseDialogContent::Awake();
  OnTap(*btnSelf, *this, [] { DialogManager::Instance()->Dismiss(); });
}

void Profile::ShowProfile(const Row<m_Main_Member>& partner) {
  if (!partner || shown) return;
  const auto dialog = DialogManager::Instance()->CreateCustomDialog<Profile>("quest/Profile");
  if (!dialog) return;
  shown = dialog;
  dialog->SetUp(*partner);
  DialogManager::Instance()->Show(dialog);
}

void Profile::SetUp(const m_Main_Member& partner) {
  // The partner's row holds just the id of his voice; without a match the label is left blank.
  const auto voice = Master().m_asset_cv.Find(&m_Asset_Cv::cv_id, partner.cv_id);
  Kana->SetText(partner.kana);
  CharaName->SetText(partner.name);
  Cv->SetText(voice ? voice->name : "");
  Birth->SetText(partner.birthday);
  Job->SetText(partner.job);
  Personal->SetText(partner.personality);
}

}  // namespace Zeph::Quest
