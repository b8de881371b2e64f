#include "scenario/state/novel_reducers.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "scenario/script/tag_kinds.h"

namespace Zeph::Novel {

using Trouble = NovelState::Trouble;

NovelState NovelState::Begin(Script script) {
  script.insert(script.begin(), Tag("asset_loaded"));
  NovelState state;
  state.script = std::make_shared<const Script>(std::move(script));
  state.CurrentTag = std::make_shared<const Tag>("init");
  state.History = std::make_shared<std::vector<TagRef>>();
  state.SkipHistory = std::make_shared<std::vector<TagRef>>();
  return state;
}

namespace NovelReducers {
namespace {

void Record(const NovelState& state) {
  if (IsRecorded(state.CurrentTag->Name)) state.History->push_back(state.CurrentTag);
}

void Show(NovelState& state, size_t index) {
  state.CurrentTag = TagRef(state.script, &(*state.script)[index]);
  state.next = index + 1;
}

void Fail(NovelState& state, Trouble trouble) { state.trouble = trouble; }

/// Goes to the next tag. A label can't be passed this way, but only by a jump.
void ReadScripts(NovelState& state) {
  if (state.next >= state.script->size()) return Fail(state, Trouble::EndWithoutScene);
  if ((*state.script)[state.next].Is("target")) return Fail(state, Trouble::LabelReached);
  Show(state, state.next);
}

/// Jumps only lead forwards.
void GoTo(NovelState& state, const std::string& label) {
  for (size_t i = state.next; i < state.script->size(); ++i) {
    const Tag& tag = (*state.script)[i];
    if (!tag.Is("target")) continue;
    if (!tag.Has("name")) engine::LogWarning("MessageConfig.Novel.COMMON_STRING_NAMEがありません");
    if (tag.Text("name") != label) continue;
    state.next = i + 1;
    return ReadScripts(state);
  }
  Fail(state, Trouble::MissingLabel);
}

std::optional<NovelState> Delivered(NovelState state) {
  ++state.turn;
  return state;
}

/// Reads on without showing anything, by the same ways as a reader.
class Walk {
 public:
  Walk(const NovelState& from, const std::vector<int>& ways) : state(from), branches(ways) {
    state.SkipHistory = std::make_shared<std::vector<TagRef>>();
  }

  /// Leaves the present tag. The first one has been shown already and is only counted.
  void Step() {
    const TagRef left = state.CurrentTag;
    Pass();
    if (left->Is("jump")) return GoTo(state, left->Text("target"));
    if (left->Is("if")) return GoTo(state, BranchTarget(*left, branches));
    ReadScripts(state);
  }
  /// Leaves an open question by the answer that was given. Without one, or when the story no longer offers it, the
  /// question is asked again.
  bool Answer(const std::vector<int>& answers) {
    size_t first = state.History->size();
    while (first > 0 && (*state.History)[first - 1]->Is("dialog_load")) --first;
    for (size_t i = first; i < state.History->size(); ++i) {
      const std::string& way = (*state.History)[i]->Text("target");
      const auto label = AnswerLabel::Read(way);
      const size_t place = label ? static_cast<size_t>(label->question) - 1 : answers.size();
      if (place >= answers.size() || answers[place] != label->answer) continue;
      Pass();
      GoTo(state, way);
      return true;
    }
    if (first == state.History->size()) return false;
    state.CurrentTag = (*state.History)[first];
    state.next = static_cast<size_t>(state.CurrentTag.get() - state.script->data()) + 1;
    state.History->resize(first);
    return false;
  }
  /// Remembers the present tag as a page, or goes back to the last one that was remembered.
  void MarkPage() { page = {state, state.History->size(), state.SkipHistory->size()}; }
  void GoBackToPage() {
    if (!page) return;
    state = page->state;
    state.History->resize(page->read);
    state.SkipHistory->resize(page->passed);
  }
  bool HasEnded() const { return state.trouble != Trouble::None || state.CurrentTag->Is("scene"); }

  NovelState state;

 private:
  void Pass() {
    Record(state);
    if (!std::exchange(isFirst, false) && IsLasting(state.CurrentTag->Name)) {
      state.SkipHistory->push_back(state.CurrentTag);
    }
  }
  struct Page {
    NovelState state;
    size_t read = 0, passed = 0;  // lengths of the two shared lists
  };

  const std::vector<int>& branches;
  bool isFirst = true;
  std::optional<Page> page;
};

std::optional<NovelState> Reduce(const NovelState& state, const ReadScenarioAction& action) {
  if (action.turn != state.turn || state.trouble != Trouble::None) return std::nullopt;
  NovelState next = state;
  Record(state);
  ReadScripts(next);
  return Delivered(next);
}

std::optional<NovelState> Reduce(const NovelState& state, const JumpScenarioAction& action) {
  if (action.turn != state.turn || state.trouble != Trouble::None) return std::nullopt;
  NovelState next = state;
  Record(state);
  GoTo(next, action.Target);
  return Delivered(next);
}

std::optional<NovelState> Reduce(const NovelState& state, const SkipScenarioAction& action) {
  if (state.IsAtStop() || state.trouble != Trouble::None) return std::nullopt;
  Walk walk(state, action.branches);
  const auto isStop = [&] {
    const Tag& tag = *walk.state.CurrentTag;
    return tag.Is("dialog_load") || tag.Is("dialog_show") || (tag.Is("skip_stop") && !action.isSpecialSkip);
  };
  do {
    walk.Step();
  } while (!walk.HasEnded() && !isStop());
  return Delivered(walk.state);
}

std::optional<NovelState> Reduce(const NovelState& state, const LoadScenarioAction& action) {
  if (state.trouble != Trouble::None) return std::nullopt;
  Walk walk(state, action.branches);
  const size_t count = static_cast<size_t>(std::max(0, action.historyCount));
  const std::string_view goal = action.isAtQuestion ? "dialog_load" : "p";
  while (!walk.HasEnded()) {
    const Tag& tag = *walk.state.CurrentTag;
    const size_t read = walk.state.History->size();
    // A question is one place, however many answers it has: nobody stops between them.
    const bool isAmongAnswers = read > 0 && walk.state.History->back()->Is("dialog_load");
    const bool isThere = read > count || (read == count && (tag.Is(goal) || IsRecorded(tag.Name)));
    if (isThere && !isAmongAnswers) break;
    if (tag.Is("p")) walk.MarkPage();
    if (!tag.Is("dialog_show")) {
      walk.Step();
    } else if (!walk.Answer(action.answers)) {
      break;
    }
  }
  // An update may have made the story shorter than it was read; that isn't its end.
  if (walk.HasEnded()) walk.GoBackToPage();
  return Delivered(walk.state);
}

std::optional<NovelState> Reduce(const NovelState& state, const CommandAction& action) {
  NovelState next = state;
  next.CurrentTag = std::make_shared<const Tag>(action.Command);
  return Delivered(next);
}

}  // namespace

std::optional<NovelState> Scripts(const NovelState& state, const ScenarioAction& action) {
  return std::visit([&](const auto& given) { return Reduce(state, given); }, action);
}

std::string BranchTarget(const Tag& branching, const std::vector<int>& branches) {
  const auto ways = branching.List("target");
  const auto label = ways.empty() ? std::nullopt : BranchLabel::Read(ways.front());
  const size_t place = label ? static_cast<size_t>(label->number) - 1 : 0;
  const int way = place < branches.size() ? branches[place] : 1;
  const bool isThere = way >= 1 && static_cast<size_t>(way) <= ways.size();
  return ways.empty() ? "" : ways[isThere ? static_cast<size_t>(way) - 1 : 0];
}

}  // namespace NovelReducers
}  // namespace Zeph::Novel
