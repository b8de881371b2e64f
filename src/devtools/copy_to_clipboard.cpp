/*
 * Passes the text unchanged to the engine, which sets the clipboard.
 */
#include "devtools/copy_to_clipboard.h"

#include "engine/platform/clipboard.h"

namespace Zeph::CopyToClipboard {

void SetCopyToClipboard(const std::string& copyText) { engine::SetClipboard(copyText); }

}  // namespace Zeph::CopyToClipboard
