/*
 * Keeps a list of short-lived sprites and draws each as a textured quad. Restart and Update add
 * sprites through Come, which draws their lots once; from then on only the age changes. Draw
 * computes place, size, angle and opacity from the age alone, so nothing is accumulated from frame
 * to frame. The system counts as playing while new sprites are due or old ones are left.
 */
#include "engine/widgets/particles.h"

#include <cstdlib>
#include <numbers>
#include <random>
#include <sstream>

#include "engine/app.h"
#include "engine/pictures/texture.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace engine {
namespace {

constexpr float fading = 0.5f;  // share of a life

Vec2 Turned(Vec2 v, float degrees) {
  const float turn = degrees * std::numbers::pi_v<float> / 180;
  return {v.x * std::cos(turn) - v.y * std::sin(turn), v.x * std::sin(turn) + v.y * std::cos(turn)};
}

float Between(float least, float most) {
  // The distribution needs an ordered range, so an equal or reversed pair gives its first value.
  return least < most ? std::uniform_real_distribution<float>(least, most)(App::Get().random) : least;
}

const ElementKind element("particles", [](ElementBuild& build) {
  auto& particles = build.node.Add<ParticleSystem>();
  std::istringstream names(build.Text("sprites"));
  for (std::string name; names >> name;) {
    if (const SpriteRef sprite = build.templates.sprites.Find(name)) particles.sprites.push_back(sprite);
  }
  particles.SetColor(build.Tint("color"));
  particles.duration = build.Number("seconds", particles.duration);
  particles.isLoop = build.Flag("loop");
  particles.playsByItself = build.Flag("auto", true);
  particles.burst = static_cast<int>(build.Number("burst"));
  particles.rate = build.Number("rate");
  particles.growth = build.Number("growth", particles.growth);
  particles.appearing = build.Number("appearing", particles.appearing);
  particles.gone = build.Number("gone", particles.gone);
  particles.life = build.Pair("life", particles.life);
  particles.speed = build.Pair("speed", particles.speed);
  particles.direction = build.Pair("direction", particles.direction);
  particles.spin = build.Pair("spin", particles.spin);
  particles.size = build.Pair("scales", particles.size);
  particles.pull = build.Pair("pull", particles.pull);
});

}  // namespace

void ParticleSystem::OnEnable() {
  Graphic::OnEnable();
  if (playsByItself) Play();
}

void ParticleSystem::OnDisable() {
  Graphic::OnDisable();
  // An emptied system no longer counts as playing, so Play starts it afresh when it is next
  // enabled.
  Clear();
}

void ParticleSystem::Play() {
  if (!IsPlaying()) Restart();
}

void ParticleSystem::Restart(bool isPrewarmed) {
  Clear();
  // Come needs at least one sprite to choose from. Leaving here keeps isComing false, so Update
  // won't call it either.
  if (sprites.empty()) return;
  isComing = rate > 0;
  time = due = 0;
  if (isPrewarmed && isLoop && isComing) {
    // Adds what would have come during the longest life. With rate 4 and a life of 1 the ages are
    // 1, 0.75, 0.5 and 0.25; Come drops the first, whose life is over. The burst is left out.
    for (float age = life.y; age > 0; age -= 1 / rate) Come(age);
  } else {
    for (int i = 0; i < burst; ++i) Come();
  }
  MarkChanged();
}

void ParticleSystem::Clear() {
  if (!particles.empty()) MarkChanged();
  isComing = false;
  particles.clear();
}

void ParticleSystem::Come(float age) {
  const Box rect = node->GetRect();
  const auto chosen = static_cast<size_t>(Between(0, static_cast<float>(sprites.size())));
  // Rounding to float can make the lot equal to the upper bound, which would be one past the last
  // sprite. The particle keeps a plain pointer; the entry in sprites is what holds the picture.
  particles.push_back({.sprite = sprites[std::min(chosen, sprites.size() - 1)].get(),
                       .start = {Between(rect.left, rect.right), Between(rect.bottom, rect.top)},
                       .speed = Turned({Between(speed.x, speed.y), 0}, Between(direction.x, direction.y)),
                       .life = Between(life.x, life.y),
                       .turn = spin == Vec2{} ? 0 : Between(0, 360),
                       .spin = Between(spin.x, spin.y),
                       .size = Between(size.x, size.y),
                       .age = age});
  // Age is thus below life for all that stay, so life is above zero and DrawOne can divide by it.
  if (age >= particles.back().life) particles.pop_back();
}

void ParticleSystem::Update() {
  if (!IsPlaying()) return;
  const auto frame = static_cast<float>(DeltaTime());
  // Ageing comes before adding, so a new sprite is first drawn at age 0.
  for (Particle& particle : particles) particle.age += frame;
  std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
  time += frame;
  if (time >= duration && !isLoop) isComing = false;
  if (isComing) {
    // The fraction is carried over: rate 30 and a frame of 0.05 s make 1.5, so one comes now and
    // 0.5 counts towards the next frame.
    for (due += rate * frame; due >= 1; --due) Come();
  }
  MarkChanged();
}

void ParticleSystem::Draw(Brush& brush) {
  for (const Particle& particle : particles) DrawOne(brush, particle);
}

void ParticleSystem::DrawOne(Brush& brush, const Particle& particle) const {
  const float age = particle.age, share = age / particle.life;
  // The upper bound fades in, the value fades out. With appearing 0.15 and gone 1, a share of
  // 0.075 gives 0.5, a share of 0.5 gives 1 and a share of 0.75 gives 0.5 again.
  const float alpha =
      std::clamp((gone - share) / fading, 0.f, appearing > 0 ? std::min(share / appearing, 1.f) : 1);
  // Way under constant acceleration: start + speed * t + pull * t² / 2.
  const Vec2 middle = particle.start + particle.speed * age + pull * (age * age / 2);
  const Vec2 half = particle.sprite->body * (particle.size * Lerp(1, growth, share) / 2);
  const float turn = particle.turn + particle.spin * age;
  const Vec2 across = Turned({half.x, 0}, turn), up = Turned({0, half.y}, turn);
  const Vec2 corners[] = {middle - across - up, middle + across - up, middle + across + up, middle - across + up};

  Texture& texture = *particle.sprite->texture;
  const Box& pixels = particle.sprite->pixels;
  const Vec2 pixel{1.f / static_cast<float>(texture.Width()), 1.f / static_cast<float>(texture.Height())};
  const float left = pixels.left * pixel.x, right = pixels.right * pixel.x;
  // Top and bottom trade places: the quad's upper corners take pixels.bottom, its lower ones
  // pixels.top. The order of uv must match that of corners.
  const float top = pixels.bottom * pixel.y, bottom = pixels.top * pixel.y;
  const Vec2 uv[] = {{left, bottom}, {right, bottom}, {right, top}, {left, top}};
  constexpr uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
  brush.Mesh(texture, corners, uv, triangles, White.WithAlpha(alpha));
}

}  // namespace engine
