#pragma once

#include <vector>

#include "engine/pictures/sprite.h"
#include "engine/scene/graphic.h"

namespace engine {

/// Sprites that come, drift and fade: scraps of paper below a finger, dust in lamp light. They come anywhere in the
/// node's rectangle. Pairs are the least and the most: each sprite draws its own lot between them.
class ParticleSystem : public Graphic {
 public:
  std::vector<SpriteRef> sprites;
  /// Seconds for which new sprites appear.
  float duration = 1;
  bool isLoop = false;
  /// Starts whenever it is shown.
  bool playsByItself = true;
  /// How many appear at the start, and how many a second after that.
  int burst = 0;
  float rate = 0;

  Vec2 life{1, 1};
  Vec2 speed;
  /// Where they go: degrees from the right, counterclockwise.
  Vec2 direction{0, 360};
  /// Degrees a second.
  Vec2 spin;
  Vec2 size{1, 1};
  /// Their size at the end, as a share of the first.
  float growth = 1;
  /// The share of its life in which one fades in.
  float appearing = 0.15f;
  /// The share after which nothing is seen of it any more.
  float gone = 1;
  /// The acceleration of all sprites, as by gravity, in units per second squared.
  Vec2 pull;

  /// Does nothing while it plays.
  void Play();
  /// From its first moment. A prewarmed one is in full swing at once, as if it had run for a while; only one that
  /// loops can be.
  void Restart(bool isPrewarmed = false);
  /// No new ones come; those that are there finish.
  void Stop() { isComing = false; }
  void Clear();
  /// Until the last sprite is gone.
  bool IsPlaying() const { return isComing || !particles.empty(); }

  void Draw(Brush& brush) override;

 protected:
  void OnEnable() override;
  void Update() override;
  void OnDisable() override;

 private:
  struct Particle {
    const Sprite* sprite;
    Vec2 start, speed;
    float life, turn, spin, size;
    float age = 0;
  };
  /// Adds a sprite that is already so many seconds old; none if its life would be over.
  void Come(float age = 0);
  void DrawOne(Brush& brush, const Particle& particle) const;

  std::vector<Particle> particles;
  float time = 0;
  float due = 0;  // how many are still to appear by now
  bool isComing = false;
};

}  // namespace engine
