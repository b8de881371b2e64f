#include "engine/base/routine.h"

#include <utility>

#include "engine/base/log.h"

namespace engine {

Routine Routine::promise_type::get_return_object() {
  auto made = std::make_shared<State>();
  made->body = std::coroutine_handle<promise_type>::from_promise(*this);
  state = made.get();
  return Routine(std::move(made));
}

bool Routine::IsRunning() const { return state && state->isStarted && !state->isEnded; }

void Routine::Stop() const {
  const auto held = state;
  if (held) held->End();
}

Routine::State::~State() {
  if (body) body.destroy();
}

void Routine::State::End() {
  isEnded = true;
  std::exchange(part, {}).Stop();
  if (isInside || !body) return;
  // What the frame holds may end other routines, this one too: forget the frame before it is freed.
  std::exchange(body, {}).destroy();
  isReady = nullptr;
}

void Seconds::await_suspend(RoutineBody body) const {
  body.promise().state->isReady = [rest = left](double frame) mutable { return (rest -= frame) <= 1e-6; };
}

void Until::await_suspend(RoutineBody body) const {
  body.promise().state->isReady = [condition = holds](double) { return condition(); };
}

void AfterDrawn::await_suspend(RoutineBody body) const {
  auto& state = *body.promise().state;
  state.isReady = nullptr;
  state.phase = Routines::Phase::Drawn;
}

bool WaitForRoutine::await_suspend(RoutineBody body) const {
  auto& state = *body.promise().state;
  const auto hasEnded = [&state] { return state.isEnded || !state.owner; };
  if (!hasEnded() && other.state && !other.state->isStarted) {
    state.part = other;
    state.runner->Start(*state.owner, other);
  }
  if (hasEnded()) return true;  // never to go on: the part's first piece may have ended both
  if (!other.IsRunning()) return false;
  state.isReady = nullptr;
  state.awaited = other;
  return true;
}

Routines::Routines() = default;

Routines::~Routines() {
  for (const auto& state : std::vector(running)) state->End();
}

void Routines::Start(const Object& owner, Routine routine, Routine* slot) {
  if (slot) *slot = routine;
  const auto state = routine.state;
  if (!state || state->isStarted || state->isEnded || owner.IsGone()) return;
  state->isStarted = true;
  state->owner = &owner;
  state->ownerName = TypeName(owner);
  state->runner = this;
  running.push_back(state);
  Resume(*state);
}

void Routines::StopAll(const Object& owner) {
  for (size_t i = 0; i < running.size(); ++i) {
    const auto state = running[i];
    if (state->owner == &owner || state->owner.IsLost()) state->End();
  }
}

void Routines::Step(double seconds) {
  StepPhase(Phase::Frame, seconds);
  std::erase_if(running, [](const auto& state) { return state->isEnded; });
}

void Routines::StepDrawn(double seconds) {
  ++moment;
  StepPhase(Phase::Drawn, seconds);
}

void Routines::StepPhase(Phase phase, double seconds) {
  for (size_t i = 0; i < running.size(); ++i) {
    const auto state = running[i];
    if (state->isEnded || state->awaited || state->phase != phase || state->waitsSince >= moment) continue;
    if (!state->owner) {
      state->End();
    } else if (IsReady(*state, seconds)) {
      Resume(*state);
    }
  }
  ResumeAwaiting();
}

void Routines::ResumeAwaiting() {
  for (bool hasResumed = true; hasResumed;) {
    hasResumed = false;
    for (size_t i = 0; i < running.size(); ++i) {
      const auto state = running[i];
      if (state->isEnded || !state->awaited.state || state->awaited.IsRunning()) continue;
      state->awaited = {};
      if (!state->owner) {
        state->End();
        continue;
      }
      Resume(*state);
      hasResumed = true;
    }
  }
}

bool Routines::IsReady(Routine::State& state, double seconds) {
  if (!state.isReady) return true;
  bool isReady = false;
  state.isInside = true;
  const bool answered =
      Attempt(state.ownerName + ", a routine's condition", [&] { isReady = state.isReady(seconds); });
  state.isInside = false;
  if (!answered || state.isEnded) state.End();
  return isReady && !state.isEnded;
}

void Routines::Resume(Routine::State& state) {
  state.phase = Phase::Frame;
  state.awaited = {};
  state.isInside = true;
  state.body.resume();
  state.isInside = false;
  state.waitsSince = moment;
  if (state.failure) {
    Attempt(state.ownerName + ", a routine",
            [&] { std::rethrow_exception(std::exchange(state.failure, nullptr)); });
  }
  if (state.isEnded || state.body.done()) state.End();
}

}  // namespace engine
