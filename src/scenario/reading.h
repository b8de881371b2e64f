#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "scenario/state/novel_state.h"
#include "scenario/state/state_store.h"
#include "scenario/state/ui_state.h"

namespace Zeph::Novel {

class NovelApp;
class Reading;

/// Whether a dialog lies over the story. What moves may end behind it; pages, and whatever takes time, wait.
bool IsInterrupted();

/// While somebody holds one, nothing is read on. Letting go of the last copy says "done", also when a load fails
/// and its callback is simply forgotten.
using Work = std::shared_ptr<void>;

/// A tag on its way to whoever performs it: live, when reading has come to it, or at once, when a skip or a resume
/// has passed it. The right to read on belongs to the tag: whoever asks first is heard, and nobody once reading has
/// gone on.
class Delivery {
 public:
  Delivery(Reading& from, TagRef delivered, int itsTurn)
      : reading(&from), tag(std::move(delivered)), turn(itsTurn) {}

  const Tag& GetTag() const { return *tag; }
  const Tag* operator->() const { return tag.get(); }
  /// False when the tag was passed by a skip or a resume: then only its end state is wanted, at once.
  bool IsLive() const { return turn > 0; }
  /// The seconds that it takes; none when it isn't live.
  float Seconds(std::string_view attribute = "time", int missing = 500) const;

  /// After so many milliseconds, and at the earliest in the next frame.
  void ReadNext(int millisec = 0) const;
  /// The milliseconds for which reading waits: its "time", or none when its "next" is 0.
  int GetNext() const;
  void ReadNextInTime(int more = 0) const;
  /// Reads on inside this call.
  void ReadOn() const;
  void Jump(const std::string& label) const;

  /// Reading goes on when this is done: a load, a title card, a movie.
  [[nodiscard]] Work BeginWork() const;
  /// Reading goes on when somebody asks for it: typing, an open question, the player's tap, the end.
  void Claim() const;

 private:
  Ref<Reading> reading;
  TagRef tag;
  int turn;
};

/// Whoever performs tags. What isn't theirs they leave alone. Components of the page's scene are found by
/// themselves; one that a tag brings into being is added to the NovelApp, is handed that tag by its maker, and
/// hears of the next.
struct Performer {
  virtual ~Performer() = default;
  virtual void Initialize(NovelApp&) {}
  /// Moves towards the tag's end state. In a skip or after a resume Finish follows at once.
  virtual void Perform(const Delivery& tag) = 0;
  /// What still moves takes its end state: a component's node, and all below it, unless it says otherwise.
  virtual void Finish();
};

/// One reading of one story: gives each tag to the performers, and goes on when it is done. A skip lets them catch
/// up with what was passed before it gives them the tag at which it stopped.
class Reading : public Object {
 public:
  explicit Reading(Script script);

  StateStore<NovelState, ScenarioAction> Store;
  StateStore<UIState, UIAction> UIStore;

  /// Performers get each tag in the order in which they were added. They must outlive the reading or be Objects.
  void Add(Performer& performer);
  /// Reads the first tag.
  void Begin();

  /// Reads on if the present tag has this name, as "p", which waits for the player. Answers whether it did.
  bool ReadOnFrom(std::string_view tagName);
  /// False at an open question, at the end, and while the stage catches up.
  bool CanSkip() const;
  void Skip(bool isSpecialSkip, const std::vector<int>& branches);
  /// Goes on at a bookmark. Works once.
  void Resume(LoadScenarioAction bookmark);
  bool IsCatchingUp() const { return catchingUp.IsRunning(); }

  const Tag& CurrentTag() const { return *Store.GetState().CurrentTag; }

  /// The script leads nowhere.
  Signal<NovelState::Trouble> failed;

 private:
  void OnState(const NovelState& state);
  void ExecuteTagAction(const TagRef& tag, int turn);
  void FinishAll();
  void DeliverCurrent();
  /// The player sees none of it: the last picture stays until everything is in place.
  Routine Restore();
  void GoOn(int turn, int millisec);
  Routine ReadAfter(int turn, int millisec);
  /// Tags that take no time come a frame apart: until the last one, the picture before them stays.
  Routine HoldForCut();
  void EndCut();
  Routine WatchUnclaimed(int turn);
  Work BeginWork(int turn);

  std::vector<Ref<Performer>> performers;
  Routine catchingUp;
  Routine cut;
  int briefTurn = 0;  // the last one that takes no time
  int claimed = 0;    // the last turn from which a performer reads on by itself
  int workInHand = 0;

  friend class Delivery;
};

}  // namespace Zeph::Novel
