#pragma once

#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "scenario/script/tag.h"

namespace Zeph::Novel {

/// A tag; it keeps its whole script alive.
using TagRef = std::shared_ptr<const Tag>;
using TagList = std::shared_ptr<std::vector<TagRef>>;

/// How far a story has been read.
struct NovelState {
  /// Why it can't go on; the place says more.
  enum class Trouble { None, MissingLabel, LabelReached, EndWithoutScene };

  std::shared_ptr<const Script> script;
  /// The first tag that hasn't been read.
  size_t next = 0;
  TagRef CurrentTag;
  /// The recorded tags of this reading, also those that were skipped. All states of a reading share this list.
  TagList History;
  /// What the last skip or resume has passed and the stage must still catch up with.
  TagList SkipHistory;
  std::string IpName;
  /// Changes with each tag that is performed. Only who got the tag of the present turn can read on.
  int turn = 1;
  Trouble trouble = Trouble::None;

  /// Before the first tag.
  static NovelState Begin(Script script);

  /// A question stands open, or the story is over: nothing is skipped from here.
  bool IsAtStop() const { return CurrentTag->Is("dialog_show") || CurrentTag->Is("scene"); }
};

// What can happen to a reading. An action that comes too late for its turn changes nothing.

/// The next tag.
struct ReadScenarioAction {
  int turn = 0;
};
/// The tag behind a label, "*q1-a2".
struct JumpScenarioAction {
  std::string Target;
  int turn = 0;
};
/// On to the next question, to a "skip_stop" or to the end; a special skip passes the second.
struct SkipScenarioAction {
  bool isSpecialSkip = false;
  /// The way at each branching, as the server has chosen it.
  std::vector<int> branches{};
};
/// Back to where a reading was interrupted; where the story no longer goes so far, to its last page.
struct LoadScenarioAction {
  int historyCount = 0;
  /// The player had read up to a question, not to a page.
  bool isAtQuestion = false;
  /// The answers by question, 0 for one that has none.
  std::vector<int> answers{};
  std::vector<int> branches{};
};
/// Performs a tag that isn't in the script. Reading then goes on where it was.
struct CommandAction {
  Tag Command;
};
using ScenarioAction =
    std::variant<ReadScenarioAction, JumpScenarioAction, SkipScenarioAction, LoadScenarioAction, CommandAction>;

}  // namespace Zeph::Novel
