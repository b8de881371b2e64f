/*
 * Declares one function, sparing callers the engine's clipboard header.
 */
#pragma once

#include <string>

namespace Zeph::CopyToClipboard {

void SetCopyToClipboard(const std::string& copyText);

}  // namespace Zeph::CopyToClipboard
