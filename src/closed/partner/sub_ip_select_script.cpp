/*
 * Builds a list of tappable cells in a dialog: Create makes it empty, and AddCell adds one cell
 * under viewContent. The OK button only asks the DialogManager to dismiss.
 */
#include "closed/partner/sub_ip_select_script.h"

#include "engine/app.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Library {
namespace {

const Kind<SubIpSelectScript> kind("SubIpSelectScript");

}  // namespace

void SubIpSelectScript::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(viewContent, "viewContent")(btnOk, "btnOk");
}

void SubIpSelectScript::Awake() {
  BaseDialogContent::Awake();
  OnTap(*btnOk, *this, [] { DialogManager::Instance()->Dismiss(); });
}

Ref<SubIpSelectScript> SubIpSelectScript::Create() {
  return DialogManager::Instance()->CreateCustomDialog<SubIpSelectScript>("devtools/SubIpSelect");
}

void SubIpSelectScript::AddCell(const std::string& text, Action func) {
  const Ref cell(App::Get().templates.Instantiate("devtools/SubIpCell", viewContent.Get()));
  PartOf<Button>(*cell).SetText(text);
  // Without an action the cell gets no tap handler at all. The handler does nothing but run the
  // action, so one that should also close the dialog has to do that itself.
  if (func) OnTap(PartOf<Button>(*cell), *this, std::move(func));
}

}  // namespace Zeph::Library
