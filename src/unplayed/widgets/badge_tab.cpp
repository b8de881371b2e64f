/*
 * Runs one tab: its toggle, its two pictures and its badge. Wire puts it into a neutral state with
 * neither picture and no badge, and Initialize then sets the count and the choice. Taps go out
 * through toggleTapped and don't select anything here; the owner has to call Select.
 */
#include "unplayed/widgets/badge_tab.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"

namespace Zeph {
namespace {

const Kind<BadgeTab> kind("BadgeTab");

}  // namespace

void BadgeTab::Wire(Wires& w) {
  w(toggle, "toggle")(toggleText, "toggleText");
  w(selectedImage, "selectedImage")(notSelectedImage, "notSelectedImage");
  w(badgeParent, "badgeParent").Optional(badgeNumText, "badgeNumText");
  w.Set(backGroundImageName, "backGroundImageName").Set(isNumber, "isNumber");
  // Here and not in Awake, which may come after Initialize.
  if (selectedImage) selectedImage->SetEnabled(false);
  if (notSelectedImage) notSelectedImage->SetEnabled(false);
  // ShowNum reads isNumber and badgeNumText, so this must come after their wiring.
  if (badgeParent) ShowNum(0);
}

void BadgeTab::Awake() {
  toggle->changed.Subscribe(*this, [this](bool) { toggleTapped.Emit(); });
}

void BadgeTab::Initialize(int badgeNum, bool isSelect) {
  ShowNum(badgeNum);
  Select(isSelect);
}

// Changes the looks but not the toggle's own value, so it must be called for the tab that loses
// the choice as well.
void BadgeTab::Select(bool isSelect) {
  toggle->SetInteractable(!isSelect);
  selectedImage->SetEnabled(isSelect);
  notSelectedImage->SetEnabled(!isSelect);
  toggleText->SetColor(isSelect ? White : Black);
  isSelected = isSelect;
}

// With 3 on the badge, taking off 1 leaves 2, and taking off 3 hides it.
void BadgeTab::UpdateBadgeInfo(int delCount) { ShowNum(num - delCount); }

void BadgeTab::SetActive(bool active) { toggle->SetEnabled(active); }

void BadgeTab::ShowNum(int next) {
  num = next;
  badgeParent->SetActive(num > 0);
  if (!isNumber || !badgeNumText) return;
  badgeNumText->SetText(std::to_string(num));
  badgeNumText->SetEnabled(num > 0);
}

}  // namespace Zeph
