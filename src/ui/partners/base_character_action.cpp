#include "ui/partners/base_character_action.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <memory>
#include <utility>

#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/style.h"

namespace Zeph::Battle {
namespace {

/// From the attribute 1 on. Any other strike only hurts.
constexpr std::array fonts{"ume", "nami", "wakaba", "akari", "fuji"};
constexpr const char* fontPain = "shiro";

bool IsPain(std::string name) {
  std::ranges::transform(name, name.begin(), [](unsigned char sign) { return std::tolower(sign); });
  return name == "pain";
}

}  // namespace

Color GetAttrFont(GameConfig::Enemy::Attribute attribute) {
  const size_t place = static_cast<size_t>(attribute) - 1;
  return App::Get().styles.ColorNamed(place < fonts.size() ? fonts.at(place) : fontPain);
}

void BaseCharacterAction::PlayAnimation(const std::string& animName, bool isLoop, float timeScale,
                                        Action callback) {
  if (!SkeletonRoot) return;
  SkeletonRoot->pace = timeScale;
  PlayAnimation(animName, isLoop, std::move(callback));
  if (IsPain(animName)) ShowDamage();
}

void BaseCharacterAction::PlayAnimation(const std::string& animName, bool isLoop, Action callback) {
  if (!SkeletonRoot) return;
  const auto state = SkeletonRoot->states.find(animName);
  if (state == SkeletonRoot->states.end()) return SkeletonRoot->Play(animName);  // it says so
  if (state->second->isLoop != isLoop) {
    const auto clip = std::make_shared<Clip>(*state->second);
    clip->isLoop = isLoop;
    state->second = clip;
  }
  if (callback && !isLoop) AnimCallback.push_back(std::move(callback));
  completion.End();
  completion =
      (isLoop ? SkeletonRoot->looped : SkeletonRoot->finished).Subscribe(*this, [this](const std::string&) {
        OnAnimationComplete();
      });
  isAnimPlaying = true;
  SkeletonRoot->Play(animName);
}

void BaseCharacterAction::OnAnimationComplete() {
  isAnimPlaying = false;
  if (AnimCallback.empty()) return;
  const Action callback = std::move(AnimCallback.front());
  AnimCallback.pop_front();
  callback();
}

}  // namespace Zeph::Battle
