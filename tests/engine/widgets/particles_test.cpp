/*
 * Counts the red dots on the screen to see how many particles are alive at a given moment. The
 * fixture's system doesn't start by itself, so a test sets its values, calls Restart and lets time
 * run before it counts. Births are random in place, so numbers are compared with some room.
 */
#include "engine/widgets/particles.h"

#include "tests/engine/render/drawn_app.h"

using namespace engine;

namespace {

/// Red dots that come anywhere in the view, live two seconds and stay where they are.
class ParticlesTest : public DrawnApp {
 protected:
  ParticlesTest() {
    const auto dot = Texture::FromPixels(1, 1, Texture::Format::Color, {255, 0, 0, 255});
    system.sprites = {WholeSprite(dot)};
    system.playsByItself = false;
    system.isLoop = true;
    // 100 a second, each living 2 seconds, settle at about 200 alive.
    system.rate = 100;
    system.life = {2, 2};
    system.size = {9, 9};
  }
  int Dots() {
    Draw();
    int count = 0;
    for (size_t i = 0; i < pixels.size(); i += 4) count += pixels[i] > 0;
    // A dot covers 9 by 9 pixels. Where dots overlap their pixels count once, so the result is a
    // little low.
    return count / 81;
  }

  ParticleSystem& system = Rectangle(root, 0, 0, 640, 1136).Add<ParticleSystem>();
};

TEST_F(ParticlesTest, PrewarmedItIsInFullSwingAtOnce) {
  system.Restart();
  EXPECT_EQ(Dots(), 0);
  Run(4);
  const int full = Dots();
  system.Restart(true);
  const int first = Dots();
  EXPECT_NEAR(first, full, 25);
  EXPECT_GT(first, 120);
  Run(1);
  EXPECT_NEAR(Dots(), full, 25) << "and goes on so";
  system.Restart();
  EXPECT_EQ(Dots(), 0) << "from its first moment";
  system.Clear();
}

TEST_F(ParticlesTest, OneCanBeGoneBeforeItsLifeEnds) {
  system.isLoop = false;
  system.rate = 0;
  system.burst = 5;
  // Part of a life: 0.8 of 2 seconds is 1.6. After 1 second the dots are there and after 1.7 they
  // are gone, but the system still counts as playing.
  system.gone = 0.8f;
  system.Restart();
  Run(1);
  EXPECT_GT(Dots(), 0);
  Run(0.7);
  EXPECT_EQ(Dots(), 0);
  EXPECT_TRUE(system.IsPlaying());
  system.Clear();
}

}  // namespace
