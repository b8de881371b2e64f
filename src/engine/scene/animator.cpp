/*
 * Samples a clip's tracks at the present moment, writes the values to the nodes they name, and
 * calls the events that time has passed. Play and Queue lead to Begin, which sets up a state and
 * shows its first picture; Step and Finish then move time through Advance, which chooses between
 * another round, the end and the next waiting state. Events and listeners may start another clip
 * from within, so playCount tells a running Advance whether its own clip is still the one that
 * plays.
 */
#include "engine/scene/animator.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"

namespace engine {
namespace {

// Needs at least one key, in order of time. Keys at 0 and 2 asked for 0.5 give a share of 0.25,
// shaped by the ease of the later key. That key lies strictly after the moment, so the division is
// never by 0.
Vec3 ValueAt(const std::vector<Clip::Key>& keys, float at) {
  const auto next = std::find_if(keys.begin(), keys.end(), [at](const Clip::Key& key) { return key.at > at; });
  if (next == keys.begin()) return keys.front().value;
  const Clip::Key& from = *(next - 1);
  if (next == keys.end()) return from.value;
  return Lerp(from.value, next->value, Eased(next->ease, (at - from.at) / (next->at - from.at)));
}

// Prefers a group to a graphic, as SetAlpha does, so that a blend starts from the same value that
// it then writes.
float AlphaOf(const Node& node) {
  if (const auto* group = node.Get<Group>()) return group->Alpha();
  const auto* graphic = node.Get<Graphic>();
  return graphic ? graphic->CrossFade() : 1;
}

void SetAlpha(Node& node, float alpha) {
  if (auto* group = node.Get<Group>()) return group->SetAlpha(alpha);
  if (auto* graphic = node.Get<Graphic>()) graphic->SetCrossFade(alpha);
}

}  // namespace

bool Animator::Knows(std::string_view state) const {
  if (states.contains(state)) return true;
  LogError("\"" + node->name + "\" has no animation \"" + std::string(state) + "\"");
  return false;
}

void Animator::Play(std::string_view state, float from) {
  if (!Knows(state)) return;
  waiting.clear();
  Begin(std::string(state), from);
}

void Animator::Queue(std::string_view state) {
  if (!Knows(state)) return;
  if (!clip) return Begin(std::string(state), 0);
  waiting.emplace_back(state);
}

void Animator::Begin(const std::string& state, float from) {
  // The entry in Clips stays until the animator is gone; a second one would step it twice a frame.
  if (!std::exchange(isStepped, true)) App::Get().clips.Add(*this);
  current = state;
  clip = states.find(state)->second;
  time = from;
  unseen = 0;
  const auto isLater = [from](const Clip::Event& event) { return event.at >= from; };
  nextEvent =
      static_cast<size_t>(std::find_if(clip->events.begin(), clip->events.end(), isLater) - clip->events.begin());
  pose.clear();
  blended = 0;
  if (blend > 0) {
    // One entry for each track, even one without a target, since Show pairs them by index.
    for (const Clip::Track& track : clip->tracks) pose.push_back(Now(track));
  }
  ++playCount;
  Show(time);
  entered.Emit(current);
}

void Animator::Finish() {
  if (!clip) return;
  pose.clear();
  Advance(std::max(0.f, clip->seconds - time), true);
}

void Animator::Step(double passed) {
  unseen += passed;
  const double now = App::Get().GameTime();
  // With fps 10 a step from 0.52 to 0.55 stays within picture 5 and only adds to unseen; the one
  // that passes 0.6 plays all that has gathered.
  if (fps > 0 && std::floor(now * fps) == std::floor((now - passed) * fps)) return;
  const double seconds = std::exchange(unseen, 0);
  blended += static_cast<float>(seconds);
  if (blended >= blend) pose.clear();
  if (clip) Advance(static_cast<float>(seconds) * pace, false);
}

void Animator::Advance(float seconds, bool isLast) {
  // Held here because an event may replace the member while this clip is still being read.
  const auto playing = clip;
  const int played = playCount;
  const auto isStillPlaying = [&] { return played == playCount && !IsGone(); };
  time += seconds;
  const bool isOver = time >= playing->seconds - 1e-5f;
  const bool isEnd = isOver && (!playing->isLoop || isLast || !waiting.empty());
  Show(isEnd ? playing->seconds : std::min(time, playing->seconds));
  if (isEnd) clip = nullptr;  // before its events: they may play the next one
  while (isStillPlaying() && nextEvent < playing->events.size() && playing->events[nextEvent].at <= time + 1e-5f) {
    Call(playing->events[nextEvent++].call);
  }
  if (!isOver || !isStillPlaying()) return;
  // A loop of 1 second that reaches 1.02 has shown its end and goes on from 0.02. A step of 2.5
  // rounds emits looped once and goes on from 0.5. The lower bound keeps a clip of no length from
  // dividing by 0.
  time = std::fmod(time, std::max(playing->seconds, 1e-3f));
  nextEvent = 0;
  (playing->isLoop ? looped : finished).Emit(playing->name);
  if (!isEnd || !isStillPlaying() || waiting.empty()) return;
  const std::string next = std::move(waiting.front());
  waiting.pop_front();
  Begin(next, 0);
}

void Animator::Show(float at) {
  for (size_t i = 0; i < clip->tracks.size(); ++i) {
    const Clip::Track& track = clip->tracks[i];
    if (track.keys.empty()) continue;
    Vec3 value = ValueAt(track.keys, at);
    if (i < pose.size() && track.value != Clip::Value::Active) value = Lerp(pose[i], value, blended / blend);
    Set(track, value);
  }
}

Node* Animator::Target(const Clip::Track& track) const {
  return track.node.empty() ? node : node->Find(track.node);
}

Vec3 Animator::Rest(const Clip::Track& track, const Node& target) {
  // Stored at the first call only: later the position already contains an offset, and measuring
  // again would make the node drift.
  return restOffsets.try_emplace(track.node, target.Position() - target.AnchorPoint()).first->second;
}

Vec3 Animator::Now(const Clip::Track& track) {
  Node* target = Target(track);
  if (!target) return {};
  switch (track.value) {
    case Clip::Value::Position:
      return target->Position();
    case Clip::Value::Offset:
      return target->Position() - target->AnchorPoint() - Rest(track, *target);
    case Clip::Value::Scale:
      return target->Scale();
    case Clip::Value::Rotation:
      return target->Rotation();
    case Clip::Value::Alpha:
      return {AlphaOf(*target), 0, 0};
    case Clip::Value::Active:
      break;
  }
  return {};
}

void Animator::Set(const Clip::Track& track, Vec3 value) {
  Node* target = Target(track);
  if (!target) return;
  switch (track.value) {
    case Clip::Value::Position:
      return target->SetPosition(value);
    case Clip::Value::Offset:
      return target->SetPosition(target->AnchorPoint() + Rest(track, *target) + value);
    case Clip::Value::Scale:
      return target->SetScale(value);
    case Clip::Value::Rotation:
      return target->SetRotation(value);
    case Clip::Value::Alpha:
      return SetAlpha(*target, value.x);
    case Clip::Value::Active:
      return target->SetActive(value.x > 0.5f);
  }
}

void Animator::Call(const std::string& event) {
  for (Component* component : node->GetAll<Component>()) {
    if (component->OnEvent(event)) return;
  }
  LogWarning("Nobody on \"" + node->name + "\" knows the event " + event);
}

void Clips::Step(double seconds) {
  // Events may add animators meanwhile. Those wait for the next call, and the index stays valid
  // when the vector grows.
  const size_t count = animators.size();
  for (size_t i = 0; i < count; ++i) {
    if (Animator* animator = animators[i].Get()) Attempt(*animator, "animation", [&] { animator->Step(seconds); });
  }
  std::erase_if(animators, [](const Ref<Animator>& animator) { return !animator; });
}

}  // namespace engine
