#pragma once

#include <span>
#include <string_view>

namespace Zeph::Novel {

/// All tags that a script may hold.
struct TagKind {
  std::string_view name;
  /// Attributes that it can't do without, separated by blanks; then those that it may have.
  std::string_view needs, may;
};

std::span<const TagKind> AllTagKinds();

/// None for an unknown name.
const TagKind* FindTagKind(std::string_view name);

/// Counted in the history: the backlog shows such tags, and a bookmark counts them. Stored bookmarks rely on it.
bool IsRecorded(std::string_view tagName);

/// Whether the tag changes something lasting, so that a skip or a resume has to perform it, too.
bool IsLasting(std::string_view tagName);

}  // namespace Zeph::Novel
