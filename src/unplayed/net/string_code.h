#pragma once

#include <string_view>

namespace Zeph {

/// In which encoding a Japanese text is written: "Shift_JIS", "euc-jp" or "utf-8". The first bytes that only one of
/// them has decide.
std::string_view getStringCode(std::string_view bytes);

}  // namespace Zeph
