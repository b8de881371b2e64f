/*
 * Hands the neutral button's name and action on to the dialog's own SetNeutralBtn, and adds
 * nothing to them.
 */
#include "unplayed/widgets/chara_change_controller.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<CharaChangeController> kind("CharaChangeController");

}  // namespace

void CharaChangeController::SetUpNeutralButton(const std::string& btnName, Action action) {
  SetNeutralBtn(btnName, std::move(action));
}

}  // namespace Zeph
