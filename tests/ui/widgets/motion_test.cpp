/*
 * Checks movements that run on the game's time: a flashing text, an effect that ends by itself and
 * the mark left by a touch. Each test starts the movement, lets a chosen time pass and compares
 * the state just before or after a turning point.
 */
#include "engine/scene/template.h"
#include "engine/widgets/label.h"
#include "engine/widgets/particles.h"
#include "home/particle_alive_controller.h"
#include "scenario/page/flashing_text.h"
#include "tests/support/widget_test.h"

using namespace Zeph;

namespace {

TEST_F(WidgetTest, FlashingKeepsTheColour) {
  Node& node = root.AddChild();
  auto& label = node.Add<Label>();
  const Color color = Color::Bytes(20, 40, 60);
  label.SetColor(color);
  auto& flashing = node.Add<FlashingText>();
  flashing.OnFlashStart();
  Run(1.5);
  flashing.OnFlashStart();  // begins anew
  Run(0.7);
  // The alpha falls from 1 at one per second, and 0.7 s after the second start that leaves 0.3.
  // The 1.5 s before it must not count.
  EXPECT_NEAR(label.GetColor().a, 0.3, 0.02);
  flashing.StopFlash();
  Run(0.2);
  EXPECT_EQ(label.GetColor(), color);
}

TEST_F(WidgetTest, AnEffectEndsByItself) {
  for (const bool isDestroy : {false, true}) {
    Node& node = root.AddChild();
    // The node begins switched off, so PlayParticle has to switch it on itself.
    node.SetActive(false);
    auto& effect = node.Add<ParticleAliveController>();
    auto& particles = node.Add<ParticleSystem>();
    particles.sprites = {app.sprites.Find("dust")};
    particles.duration = 2;
    particles.rate = 10;
    particles.playsByItself = false;
    effect.particle = particles;
    effect.isDestroy = isDestroy;
    // The reference turns empty when the effect is destroyed, so it can be asked safely where the
    // plain references cannot.
    const Ref<ParticleAliveController> alive = effect;
    std::string heard;
    effect.playCallback.Subscribe(effect, [&] { heard += "play "; });
    effect.stopCallback.Subscribe(effect, [&] { heard += "stop "; });

    effect.PlayParticle();
    Run(1.5);
    effect.PlayParticle();  // makes it no longer
    EXPECT_TRUE(particles.IsPlaying());
    // 2.1 s have passed since the first call and 0.6 s since the second. With a duration of 2 the
    // effect is over only if the second call did not prolong it.
    Run(0.6);
    EXPECT_EQ(!alive, isDestroy);
    EXPECT_EQ(heard, isDestroy ? "play play " : "play play stop ");
    // Node, effect and particles are gone in this case and must not be touched any more.
    if (isDestroy) continue;
    EXPECT_FALSE(node.IsActive() || effect.isActive || particles.IsPlaying());

    effect.PlayParticle();
    // The call at 1.5 s could have left a timer that runs out at 3.5 s. It is now 4.0 s, and the
    // new run lasts until 4.1 s.
    Run(1.9);  // the first timers are over
    EXPECT_TRUE(node.IsActive());
    node.Destroy();
  }
}

TEST_F(WidgetTest, ATouchIsGoneWhenItsLastScrapIs) {
  const Ref<Node> effect = app.templates.Instantiate("System/TapEffect");
  std::vector<bool> isSeen;
  // Each round notes the state before it plays a frame, so the last entry belongs to the frame in
  // which the effect went. Sixty rounds, or 2 s, are the limit.
  while (effect && isSeen.size() < 60) {
    isSeen.push_back(false);
    for (const auto* system : effect->GetBelow<ParticleSystem>())
      isSeen.back() = isSeen.back() || system->IsPlaying();
    app.Frame(1.0 / 30);
  }
  EXPECT_FALSE(effect);
  EXPECT_TRUE(isSeen.front());
  EXPECT_FALSE(isSeen.back());
}

}  // namespace
