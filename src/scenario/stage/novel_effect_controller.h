#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/reading.h"

namespace Zeph::Novel {

/// What flies about on the stage: particles from the layouts "Effect...", and letters that burst.
class NovelEffectController : public Component, public Performer {
 public:
  void Perform(const Delivery& tag) override;

 private:
  void LoadEffect(const Tag& tag);
  void On(const Delivery& tag);
  void Off(const Delivery& tag);
};

/// Whirls its picture in, holds it up, and lets it burst.
class Effect : public Component {
 public:
  void ShowGun(const Tag& tag);

 protected:
  void Awake() override;

 private:
  void Burst(float scale);
};

}  // namespace Zeph::Novel
