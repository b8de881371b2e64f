#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

/// How well a line may begin at a place of a text.
enum class LineBegin : uint8_t { Never, InPhrase, AtPhrase };

/// For each UTF-16 unit. Japanese is read phrase by phrase, 灯台の・光が・窓を・よぎる: a line that begins with one
/// reads best. Between other signs it may begin, too, when there is no room for that.
std::vector<LineBegin> FindLineBegins(std::u16string_view text);

}  // namespace engine
