#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

/// How well a line may begin at a place of a text.
enum class LineBegin : uint8_t { Never, InPhrase, AtPhrase };

/// One answer for each UTF-16 unit. Japanese is read phrase by phrase, 灯台の・光が・窓を・よぎる: a line that
/// begins with one reads best. When there is no room for that, a line may begin between other signs, too.
std::vector<LineBegin> FindLineBegins(std::u16string_view text);

}  // namespace engine
