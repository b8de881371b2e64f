#pragma once

#include <memory>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Graphic;
class Texture;
}  // namespace engine

namespace Zeph::Novel {

class NovelApp;

/// What stands on the stage, a person or a place. Tags set its final state at once, and the visible picture
/// follows. So the result is the same whether a tag was read, skipped or cut short. Lengths are in the scripts'
/// units.
class Standee : public Component, public Performer {
 public:
  /// Units of the scene in one unit of the scripts.
  static constexpr float unit = 100;
  /// Behind the camera.
  static constexpr float HIDE_POS_Z = -20;

  /// Whether the tag names this one.
  virtual bool IsMeant(const Tag& tag) const = 0;
  bool IsShown() const { return isShown; }
  /// None while there is nothing to see of it.
  virtual std::shared_ptr<Texture> GetTexture() const = 0;

  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) final;

 protected:
  explicit Standee(bool isSomebody) : isPerson(isSomebody) {}

  /// Performs a tag of its own kind that names it.
  virtual void Act(const Delivery& tag) = 0;
  virtual float Depth() const = 0;
  /// By how much it sinks while its size doubles.
  virtual float Growth() const = 0;
  virtual void Hide(float seconds) { FadeAway(seconds); }
  /// Comes with others whom the tag names, too.
  virtual void FadeIn(const Delivery& tag) { Appear(tag.Seconds()); }

  /// The picture has a node of its own, so that it can shake wherever this one goes.
  void SetPicture(Graphic& next);

  /// Whether it has been taken away, but can still be seen.
  bool IsLeaving() const { return leaving.IsRunning(); }
  /// Shows how it is meant to stand, unless it is leaving.
  virtual void Stand();
  void Appear(float seconds);
  /// Its present place, also while it is hidden.
  Vec2 Here() const { return Ground() + lag; }
  /// Slides from there to where it is meant to stand.
  void ComeFrom(Vec2 elsewhere, float seconds);
  /// These take it away as it looks now, whatever tags change in the meantime: fading, or to one side.
  void FadeAway(float seconds);
  void SlideAway(float x, float seconds);

  Ref<NovelApp> app;
  Vec2 place;
  float scale = 1;

 private:
  Vec2 Ground() const { return {place.x, place.y - (scale - 1) * Growth()}; }
  void SetAlpha(float alpha);
  void Leave(const Tween& way, float seconds);

  const bool isPerson;
  bool isShown = false;
  Ref<Graphic> picture;
  Vec2 lag;  // from where it is meant to stand to where it is
  Tween coming, sliding, leaving;
};

}  // namespace Zeph::Novel
