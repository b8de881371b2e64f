#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/object.h"

namespace engine {

/// Something that takes time, written as one story and advanced once a frame:
///
///   Routine Fade::Cover() {
///     for (double t = 0; t < 0.2; t += DeltaTime()) {
///       group->SetAlpha(static_cast<float>(t / 0.2));
///       co_await NextFrame();
///     }
///   }
///
/// Calling such a function only makes the routine; StartRoutine runs it up to its first wait. Awaiting an unstarted
/// one runs it as a part of the waiting one. Parameters are taken by value, and no capturing lambda is a routine.
/// g++ 12 destroys a lambda twice that is written inside a co_await: one that holds more than plain values, as a
/// Ref or a text, gets a name before.
/// The object is also the handle: copies name the same routine, an empty one names none.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  struct State;

  Routine() = default;

  /// True from its start to its end, however it ends.
  bool IsRunning() const;
  explicit operator bool() const { return IsRunning(); }
  /// Ends it where it stands; one that stops itself ends at its next wait.
  void Stop() const;

 private:
  explicit Routine(std::shared_ptr<State> made) : state(std::move(made)) {}

  std::shared_ptr<State> state;

  friend class Routines;
  friend struct WaitForRoutine;
};

/// Runs the routines of everybody, in the order in which they started.
class Routines {
 public:
  enum class Phase { Frame, Drawn };

  Routines();
  ~Routines();

  /// Runs the routine up to its first wait inside this call. The slot, when given, holds the handle before that.
  void Start(const Object& owner, Routine routine, Routine* slot = nullptr);
  void StopAll(const Object& owner);

  /// What starts to wait after this belongs to the next frame.
  void BeginFrame() { ++moment; }
  void Step(double seconds);
  /// Resumes those that wait until the frame has been drawn.
  void StepDrawn(double seconds);

 private:
  void StepPhase(Phase phase, double seconds);
  /// Resumes those whose awaited routine has just ended.
  void ResumeAwaiting();
  static bool IsReady(Routine::State& state, double seconds);
  void Resume(Routine::State& state);

  std::vector<std::shared_ptr<Routine::State>> running;
  long moment = 0;
};

struct Routine::State {
  std::coroutine_handle<> body;
  Ref<const Object> owner;
  std::string ownerName;
  Routines* runner = nullptr;
  /// Asked once a frame with the frame's duration; none means the next frame.
  std::function<bool(double)> isReady;
  Routines::Phase phase = Routines::Phase::Frame;
  Routine awaited;
  Routine part;  // the unstarted routine that this one awaited: it ends with it
  std::exception_ptr failure;
  bool isStarted = false;
  bool isEnded = false;
  bool isInside = false;  // its code is on the stack and can't be freed yet
  long waitsSince = 0;

  ~State();
  void End();
};

struct Routine::promise_type {
  State* state = nullptr;

  Routine get_return_object();
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { state->failure = std::current_exception(); }
};

using RoutineBody = std::coroutine_handle<Routine::promise_type>;

/// What a routine can wait for. Each is tested at most once a frame.
struct NextFrame {
  bool await_ready() const { return false; }
  void await_suspend(RoutineBody body) const { body.promise().state->isReady = nullptr; }
  void await_resume() const {}
};

/// Seconds of game time; at least until the next frame.
struct Seconds {
  explicit Seconds(double length) : left(length) {}
  bool await_ready() const { return false; }
  void await_suspend(RoutineBody body) const;
  void await_resume() const {}
  double left;
};

/// Until a condition holds: tested at once, then once a frame.
struct Until {
  template <class Condition>
  explicit Until(Condition&& condition) : holds(std::forward<Condition>(condition)) {
    static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
                  "a condition that holds more than plain values needs a variable of its own: "
                  "const auto isDone = [load] {...}; co_await Until(isDone);");
  }
  bool await_ready() const { return holds(); }
  void await_suspend(RoutineBody body) const;
  void await_resume() const {}
  std::function<bool()> holds;
};

/// Until this frame has been drawn; a frame in which nothing changed counts as drawn.
struct AfterDrawn {
  bool await_ready() const { return false; }
  void await_suspend(RoutineBody body) const;
  void await_resume() const {}
};

/// Until another routine has ended in whatever way, and on within the same frame. An unstarted one is started and
/// ends with the waiting one.
struct WaitForRoutine {
  bool await_ready() const { return false; }
  bool await_suspend(RoutineBody body) const;
  void await_resume() const {}
  Routine other;
};
inline WaitForRoutine operator co_await(Routine other) { return {std::move(other)}; }

}  // namespace engine
