#include "scenario/reading.h"

#include <algorithm>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/script/tag_kinds.h"
#include "scenario/state/novel_reducers.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph::Novel {
namespace {

/// Seconds for which a skip waits for pictures. After that it goes on without them.
constexpr double patience = 3;
/// Seconds for which the picture may stand still until a cut is whole. Longer, and one would see it.
constexpr double longestCut = 0.25;

/// With next=0 the story goes on while the tag's own time passes.
bool StillMoves(const Tag& tag) { return tag.Int("next", 1) == 0 && tag.Int("time", 1) > 0; }

}  // namespace

bool IsInterrupted() {
  const DialogManager* dialogs = DialogManager::Instance();
  return dialogs && dialogs->IsShow();
}

// ---------------------------------------------------------------- a tag on its way

float Delivery::Seconds(std::string_view attribute, int missing) const {
  return IsLive() ? static_cast<float>(std::max(0, tag->Int(attribute, missing))) / 1000 : 0;
}

void Delivery::ReadNext(int millisec) const {
  if (!IsLive() || !reading) return;
  Claim();
  reading->GoOn(turn, millisec);
}

int Delivery::GetNext() const { return tag->Int("next", 500) != 0 ? tag->Int("time", 500) : 0; }

void Delivery::ReadNextInTime(int more) const { ReadNext(GetNext() + more); }

void Delivery::ReadOn() const {
  if (IsLive() && reading) reading->Store.Dispatch(ReadScenarioAction{turn});
}

void Delivery::Jump(const std::string& label) const {
  if (IsLive() && reading) reading->Store.Dispatch(JumpScenarioAction{label, turn});
}

Work Delivery::BeginWork() const { return reading ? reading->BeginWork(turn) : nullptr; }

void Delivery::Claim() const {
  if (IsLive() && reading) reading->claimed = std::max(reading->claimed, turn);
}

void Performer::Finish() {
  if (auto* component = dynamic_cast<Component*>(this)) App::Get().tweens.FinishBelow(*component->node);
}

// ---------------------------------------------------------------- reading

Reading::Reading(Script script)
    : Store(NovelState::Begin(std::move(script)), NovelReducers::Scripts), UIStore(UIState{}, UIReducers::UI) {}

void Reading::Add(Performer& performer) { performers.emplace_back(performer); }

void Reading::Begin() {
  // "init", the first tag, is there already.
  Store.Subscribe(*this, [this](const NovelState& state) { OnState(state); });
}

void Reading::OnState(const NovelState& state) {
  if (state.trouble != NovelState::Trouble::None) {
    const Tag& last = *state.CurrentTag;
    LogError("The story leads nowhere after line " + std::to_string(last.lineNumber) + ", " + last.tagLine);
    return failed.Emit(state.trouble);
  }
  // The story's end covers everything, so that there is no need to catch up.
  if (state.SkipHistory->empty() || state.CurrentTag->Is("scene")) return DeliverCurrent();
  App::Get().routines.Start(*this, Restore(), &catchingUp);
}

void Reading::DeliverCurrent() {
  const NovelState state = Store.GetState();
  ExecuteTagAction(state.CurrentTag, state.turn);
  const std::string& name = state.CurrentTag->Name;
  const bool waitsForDrawing = name.ends_with("_load") || name == "persona_mod";
  if (name == "dialog_load" || (briefTurn != state.turn && !waitsForDrawing)) EndCut();
  App::Get().routines.Start(*this, WatchUnclaimed(state.turn));
}

void Reading::ExecuteTagAction(const TagRef& tag, int turn) {
  const Delivery delivery(*this, tag, turn);
  for (const auto& performer : std::vector(performers)) {
    if (performer)
      Attempt("[" + tag->Name + "] in line " + std::to_string(tag->lineNumber),
              [&] { performer->Perform(delivery); });
  }
}

void Reading::FinishAll() {
  for (const auto& performer : std::vector(performers)) {
    if (performer) Attempt("What moves", [&] { performer->Finish(); });
  }
}

Routine Reading::Restore() {
  const auto passed = std::exchange(*Store.GetState().SkipHistory, {});
  const double end = GameTime() + patience;
  const auto isReady = [this, end] { return workInHand == 0 || GameTime() > end; };
  EndCut();
  App::Get().HoldPicture(this);
  // What was still loading when the skip began has to be in place first.
  if (!isReady()) co_await Until(isReady);
  for (const TagRef& tag : passed) {
    ExecuteTagAction(tag, 0);
    if (!isReady()) co_await Until(isReady);
    FinishAll();
  }
  App::Get().HoldPicture(nullptr);
  catchingUp = {};
  DeliverCurrent();
}

Work Reading::BeginWork(int turn) {
  ++workInHand;
  claimed = std::max(claimed, turn);
  const auto end = [this, turn](void*) {
    --workInHand;
    if (turn > 0) GoOn(turn, 0);
  };
  return Work(this, WhileThere(*this, end));
}

void Reading::GoOn(int turn, int millisec) {
  App::Get().routines.Start(*this, ReadAfter(turn, millisec));
  if (millisec > 0 || turn != Store.GetState().turn) return;
  briefTurn = turn;
  const Tag& tag = CurrentTag();
  if (cut.IsRunning() || !IsSeen(tag.Name) || StillMoves(tag)) return;
  App::Get().routines.Start(*this, HoldForCut(), &cut);
}

Routine Reading::HoldForCut() {
  App::Get().HoldPicture(this);
  co_await Seconds(longestCut);
  App::Get().HoldPicture(nullptr);
  co_await Until([] { return false; });  // once a cut is enough
}

void Reading::EndCut() {
  if (!cut.IsRunning()) return;
  cut.Stop();
  App::Get().HoldPicture(nullptr);
}

Routine Reading::ReadAfter(int turn, int millisec) {
  if (millisec < 1) {
    co_await NextFrame();
  } else {
    co_await Seconds(millisec / 1000.0);
    co_await Until([] { return !IsInterrupted(); });
  }
  Store.Dispatch(ReadScenarioAction{turn});
}

/// A tag that nobody performs must not hold the story for ever.
Routine Reading::WatchUnclaimed(int turn) {
  co_await NextFrame();
  if (claimed >= turn || Store.GetState().turn != turn) co_return;
  LogError("Nobody performs " + CurrentTag().tagLine + " in line " + std::to_string(CurrentTag().lineNumber));
  Store.Dispatch(ReadScenarioAction{turn});
}

// ---------------------------------------------------------------- the player's part

bool Reading::ReadOnFrom(std::string_view tagName) {
  if (!CurrentTag().Is(tagName) || IsCatchingUp()) return false;
  App::Get().routines.Start(*this, ReadAfter(Store.GetState().turn, 0));
  return true;
}

bool Reading::CanSkip() const { return !Store.GetState().IsAtStop() && !IsCatchingUp(); }

void Reading::Skip(bool isSpecialSkip, const std::vector<int>& branches) {
  if (!CanSkip()) return;
  FinishAll();
  Store.Dispatch(SkipScenarioAction{isSpecialSkip, branches});
}

void Reading::Resume(LoadScenarioAction bookmark) { Store.Dispatch(std::move(bookmark)); }

}  // namespace Zeph::Novel
