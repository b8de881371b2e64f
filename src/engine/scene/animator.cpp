#include "engine/scene/animator.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/render/graphic.h"
#include "engine/scene/node.h"

namespace engine {
namespace {

Vec3 ValueAt(const std::vector<Clip::Key>& keys, float at) {
  const auto next = std::find_if(keys.begin(), keys.end(), [at](const Clip::Key& key) { return key.at > at; });
  if (next == keys.begin()) return keys.front().value;
  const Clip::Key& from = *(next - 1);
  if (next == keys.end()) return from.value;
  return Lerp(from.value, next->value, Eased(next->ease, (at - from.at) / (next->at - from.at)));
}

void SetAlpha(Node& node, float alpha) {
  if (auto* group = node.Get<Group>()) return group->SetAlpha(alpha);
  if (auto* graphic = node.Get<Graphic>()) graphic->SetCrossFade(alpha);
}

}  // namespace

void Animator::Play(std::string_view state) {
  const auto found = states.find(state);
  if (found == states.end())
    return LogError("\"" + node->name + "\" has no animation \"" + std::string(state) + "\"");
  if (!std::exchange(isStepped, true)) App::Get().clips.Add(*this);
  current = state;
  clip = found->second;
  time = 0;
  nextEvent = 0;
  ++playCount;
  Show(0);
  entered.Emit(current);
}

void Animator::Step(double seconds) {
  if (!clip) return;
  const auto playing = clip;
  const int played = playCount;
  const auto isStillPlaying = [&] { return played == playCount && !IsGone(); };
  time += static_cast<float>(seconds);
  const bool isOver = time >= playing->seconds - 1e-5f;
  Show(isOver && !playing->isLoop ? playing->seconds : std::min(time, playing->seconds));
  if (isOver && !playing->isLoop) clip = nullptr;  // before its events: they may play the next one
  while (isStillPlaying() && nextEvent < playing->events.size() && playing->events[nextEvent].at <= time + 1e-5f) {
    Call(playing->events[nextEvent++].call);
  }
  if (!isOver || !isStillPlaying()) return;
  time = std::fmod(time, std::max(playing->seconds, 1e-3f));
  nextEvent = 0;
  if (!playing->isLoop) finished.Emit(playing->name);
}

void Animator::Show(float at) {
  for (const Clip::Track& track : clip->tracks) {
    Node* target = track.node.empty() ? node : node->Find(track.node);
    if (!target || track.keys.empty()) continue;
    const Vec3 value = ValueAt(track.keys, at);
    switch (track.value) {
      case Clip::Value::Position:
        target->SetPosition(value);
        break;
      case Clip::Value::Offset:
        target->SetPosition(restOffsets.try_emplace(track.node, target->Position()).first->second + value);
        break;
      case Clip::Value::Scale:
        target->SetScale(value);
        break;
      case Clip::Value::Rotation:
        target->SetRotation(value);
        break;
      case Clip::Value::Alpha:
        SetAlpha(*target, value.x);
        break;
      case Clip::Value::Active:
        target->SetActive(value.x > 0.5f);
        break;
    }
  }
}

void Animator::Call(const std::string& event) {
  for (Component* component : node->GetAll<Component>()) {
    if (component->OnEvent(event)) return;
  }
  LogWarning("Nobody on \"" + node->name + "\" knows the event " + event);
}

void Clips::Step(double seconds) {
  const size_t count = animators.size();
  for (size_t i = 0; i < count; ++i) {
    if (Animator* animator = animators[i].Get()) Attempt(*animator, "animation", [&] { animator->Step(seconds); });
  }
  std::erase_if(animators, [](const Ref<Animator>& animator) { return !animator; });
}

}  // namespace engine
