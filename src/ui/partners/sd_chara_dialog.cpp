#include "ui/partners/sd_chara_dialog.h"

#include "core/util_random.h"
#include "data/tables/partners.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/small_figure.h"

namespace Zeph {
namespace {

using GameConfig::SDChara::AnimIndex;

const Kind<SDCharaDialog> kind("SDCharaDialog");

constexpr double tapSeconds = 0.5;

}  // namespace

void SDCharaDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(Title, "Title")(figure, "figure")(btnClick, "btnClick")(btnClose, "btnClose");
}

Ref<SDCharaDialog> SDCharaDialog::Create(const m_Member& member) {
  if (!SmallFigure::Knows(member)) return nullptr;
  const auto dialog =
      DialogManager::Instance()->CreateCustomDialog<SDCharaDialog>("Dialog/Partner/Gallery/SDCharaDialog");
  if (!dialog) return nullptr;
  dialog->figure->Show(member);
  dialog->Title->SetText(member.name);
  return dialog;
}

void SDCharaDialog::Awake() {
  BaseDialogContent::Awake();
  // All but the special touch, which belongs to partners on duty.
  Stream<>(btnClick->clicked).ThrottleFirst(tapSeconds).Subscribe(*this, [this] {
    figure->PlayOnce(static_cast<AnimIndex>(UtilRandom::Range(0, static_cast<int>(AnimIndex::SP1))));
  });
}

void SDCharaDialog::SetCloseButton(const std::string& text, const Action& callback) {
  btnClose->SetText(text);
  OnTap(*btnClose, *this, callback);
  SetAndroidBackKeyCallBack(callback);
}

}  // namespace Zeph
