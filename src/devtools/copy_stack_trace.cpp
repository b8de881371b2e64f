/*
 * Shows or hides the stack trace at the start and copies its text when the button is pushed. Both
 * widgets may be absent, so each use checks first.
 */
#include "devtools/copy_stack_trace.h"

#include "devtools/copy_to_clipboard.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<CopyStackTrace> kind("CopyStackTrace");

}  // namespace

void CopyStackTrace::Wire(Wires& w) {
  w(txtStackTrace, "txtStackTrace")(btnCopyStackTrace, "btnCopyStackTrace");
  w.Set(isUseCopyStackTrace, "isUseCopyStackTrace");
}

void CopyStackTrace::Start() {
  if (btnCopyStackTrace) btnCopyStackTrace->clicked.Subscribe(*this, [this] { OnPushCopyStackTraceButton(); });
  // Hides the text alone; the button stays wired.
  if (txtStackTrace && !isUseCopyStackTrace) txtStackTrace->node->SetActive(false);
}

void CopyStackTrace::OnPushCopyStackTraceButton() {
  if (txtStackTrace) CopyToClipboard::SetCopyToClipboard(txtStackTrace->Text());
}

}  // namespace Zeph
