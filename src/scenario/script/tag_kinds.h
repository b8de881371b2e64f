#pragma once

#include <span>
#include <string_view>

namespace Zeph::Novel {

/// All tags that a script may hold.
struct TagKind {
  std::string_view name;
  /// Words that it can't do without, separated by blanks; then those that it may have. "val:number" also says what
  /// one takes.
  std::string_view needs, may;
};

std::span<const TagKind> AllTagKinds();

/// None for an unknown name.
const TagKind* FindTagKind(std::string_view name);

/// What can stand in a word of a tag; nothing where the tag doesn't know the word.
///
///   ms              a time                       words     is read out: {user}, {硝子:ガラス}, ¥n
///   number, whole   with a fraction or without   speaker   user, direction, or a name without Latin letters
///   name, names     one, or several with commas  title     is shown as it is written
///   color           #ff9a4a                      text      whatever; what it names is looked for elsewhere
///   0|1|gun         one of these                 left,right   of these as many as one likes, with commas
std::string_view Takes(const TagKind& tag, std::string_view word);

/// Counted in the history: the backlog shows such tags, and a bookmark counts them. Stored bookmarks rely on it.
bool IsRecorded(std::string_view tagName);

/// Whether the tag changes something lasting, so that a skip or a resume has to perform it, too.
bool IsLasting(std::string_view tagName);

/// Whether it changes the picture, and not only the words, the sounds or what is in store.
bool IsSeen(std::string_view tagName);

}  // namespace Zeph::Novel
