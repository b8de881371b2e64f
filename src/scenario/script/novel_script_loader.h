#pragma once

#include <string_view>

#include "scenario/script/tag.h"

namespace Zeph::Novel::NovelScriptLoader {

/// The tags of a script, in its order. Text outside brackets is nothing, ";" begins a comment and "*" a label, and
/// a tag that isn't closed goes on in the next line. From a tag that can't be read the rest of its line is dropped,
/// and so is what comes after a megabyte.
Script Load(std::string_view text);

}  // namespace Zeph::Novel::NovelScriptLoader
