#pragma once

#include <string>

namespace engine {

/// The device's clipboard; without a window, one that only this game sees.
void SetClipboard(const std::string& text);
std::string Clipboard();

}  // namespace engine
