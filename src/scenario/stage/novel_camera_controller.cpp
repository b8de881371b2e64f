/*
 * Turns the story's tags into motions of the camera and changes to its picture. Perform looks up
 * the tag's name in a table and calls the method for it, which starts tweens and tells the story
 * through ReadNext when to go on. Walks move this controller's node, while jolts move the camera's
 * own node below it, so the two add up. The tweens that are kept as members let a later tag cancel
 * or finish what an earlier one began.
 */
#include "scenario/stage/novel_camera_controller.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>

#include "engine/app.h"
#include "engine/scene/camera.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelCameraController> kind("NovelCameraController");

constexpr float unit = 100;  // of the scripts
constexpr int breath = 10;   // ms, after what whirls
constexpr float bend = 10, wholeTurn = 360;
constexpr float brightest = 3;
/// A jolt of the camera: how far, how much it turns, how long.
constexpr float jolt = 3, joltTurn = 6.9f, joltSeconds = 0.5f;
constexpr float lightDepth = -500, lightSeconds = 10;

// The bound must not be negative, since the distribution needs its lower end first. A bound of
// zero gives zero, on which the end of a jolt relies.
float Random(float most) { return std::uniform_real_distribution<float>(-most, most)(App::Get().random); }

}  // namespace

void NovelCameraController::Wire(Wires& w) { w(myCamera, "camera"); }

void NovelCameraController::Initialize(NovelApp& novelApp) { app = &novelApp; }

void NovelCameraController::Perform(const Delivery& tag) {
  static const std::map<std::string_view, Deed> deeds{{"camera_pos", &NovelCameraController::Place},
                                                      {"camera_move", &NovelCameraController::Place},
                                                      {"zoom", &NovelCameraController::Zoom},
                                                      {"camera_shake", &NovelCameraController::Shake},
                                                      {"shake_on", &NovelCameraController::ShakeAsTold},
                                                      {"camera_effect_on", &NovelCameraController::Switch},
                                                      {"camera_effect_off", &NovelCameraController::Switch},
                                                      {"distortion_on", &NovelCameraController::Distortion},
                                                      {"distortion_off", &NovelCameraController::Distortion},
                                                      {"suck_on", &NovelCameraController::Suck},
                                                      {"suck_off", &NovelCameraController::Suck},
                                                      {"flash", &NovelCameraController::Flash}};
  // A name that is not in the table is passed over without ReadNext, so this controller does not
  // move the story on for it.
  const auto found = deeds.find(tag->Name);
  if (found != deeds.end()) (this->*found->second)(tag);
}

// ---------------------------------------------------------------- where it stands

/// On a tall screen the stage is as wide as on any other: a place is the same everywhere.
void NovelCameraController::GoTo(const Tag& tag, float seconds) {
  // The former walk is cancelled even when the new place is taken at once, or it would go on to
  // pull the node away from there.
  walking.Cancel();
  const Vec3 place{tag.Float("x") * unit, tag.Float("y") * unit, 0};
  if (seconds <= 0) return node->SetPosition(place);
  walking = App::Get().tweens.Move(*node, place, seconds).With(Ease::InOutCubic);
}

void NovelCameraController::Place(const Delivery& tag) {
  // Milliseconds: camera_pos takes none and jumps, camera_move without a time takes 500, which is
  // 0.5 seconds for GoTo. A tag that is not live puts the camera there at once.
  const int time = tag->Is("camera_move") ? tag->Int("time", 500) : 0;
  GoTo(tag.GetTag(), tag.IsLive() ? static_cast<float>(time) / 1000 : 0);
  tag.ReadNext(time);
}

void NovelCameraController::Zoom(const Delivery& tag) {
  const float ratio = tag->Float("ratio", 1), seconds = tag.Seconds("time", 1000);
  // The same tag also gives the place, and both motions get the same seconds and easing, so that
  // they run side by side.
  GoTo(tag.GetTag(), seconds);
  zooming.Cancel();
  const auto show = [this](float size) { myCamera->SetSize(size); };
  // A ratio of 2 halves the size of the view, so things look twice as large. Zero or less counts
  // as 1, which also avoids dividing by zero.
  const float size = Camera::wholeView / (ratio > 0 ? ratio : 1);
  zooming = App::Get().tweens.Value(*this, myCamera->Size(), size, seconds, show).With(Ease::InOutCubic);
  tag.ReadNext(tag->Int("next", tag->Int("time", 1000)));
}

// ---------------------------------------------------------------- shakes

/// The shake is strongest at its beginning.
void NovelCameraController::Shake(const Delivery& tag) {
  tag.ReadNext(static_cast<int>(joltSeconds * 1000));
  if (!tag.IsLive()) return;
  // Finished, not cancelled: the last step of a jolt brings the node back to its middle without a
  // turn, and the next one starts from there.
  shaking.Finish();
  Node& eye = *myCamera->node;
  // What is left falls from 1 to 0. Halfway, the offset is at most 1.5 to each side and the turn
  // at most 3.45 degrees; at 0 both are zero. The depth is kept.
  const auto step = [&eye](float left) {
    eye.SetPosition({Random(jolt * left), Random(jolt * left), eye.Position().z});
    eye.SetRotation({0, 0, Random(joltTurn * left)});
  };
  shaking = App::Get().tweens.Value(eye, 1, 0, joltSeconds, step);
}

void NovelCameraController::ShakeAsTold(const Delivery& tag) {
  if (tag->Text("name").find("camera") == std::string::npos) return;
  // Both kinds of shake move the same node, so a jolt must be over before the app's shake begins.
  shaking.Finish();
  app->ShakeOn(*myCamera->node, tag, false);
}

// ---------------------------------------------------------------- what it does to the picture

/// "off" without a name switches off all effects.
void NovelCameraController::Switch(const Delivery& tag) {
  const bool comes = tag->Is("camera_effect_on");
  const std::vector<std::string> types = tag->List("type");
  const auto set = [&](CameraEffect& effect, std::string_view type) {
    // Effects that the list does not name keep their state: switching on "sepia" leaves the
    // grayscale as it was. Switching on with an empty list changes nothing.
    const bool isMeant = std::ranges::find(types, type) != types.end();
    if (isMeant || (!comes && types.empty())) effect.SetOn(comes);
  };
  set(myCamera->aberration, "aberration");
  set(myCamera->grayscale, "grayscale");
  set(myCamera->sepia, "sepia");
  tag.ReadNext();
}

// Returns the member itself and not a copy, so that a caller can still hang an OnEnd on the tween
// that is kept.
Tween& NovelCameraController::Swirl(float from, float to, float seconds, Ease ease) {
  swirling.Cancel();
  myCamera->vortex.SetOn(true);
  const auto show = [this](float degrees) { myCamera->vortex.SetAmount(degrees); };
  swirling = App::Get().tweens.Value(*this, from, to, seconds, show).With(ease);
  return swirling;
}

void NovelCameraController::Distortion(const Delivery& tag) {
  const bool comes = tag->Is("distortion_on");
  // The bend starts from a fixed value, 0 or 10 degrees, and not from where a former whirl was
  // stopped.
  Swirl(comes ? 0 : bend, comes ? bend : 0, tag.Seconds(), Ease::InOutSine);
  tag.ReadNext(tag->Int("next", 500) + breath);
}

/// StoryCovers adds the white that hides the middle of the whirl.
void NovelCameraController::Suck(const Delivery& tag) {
  const bool comes = tag->Is("suck_on");
  // Going in speeds up to 360 degrees and coming out slows down from there. At the end the amount
  // is set to 0, so after suck_on the picture does not stay twisted.
  Swirl(comes ? 0 : wholeTurn, comes ? wholeTurn : 0, tag.Seconds(), comes ? Ease::InQuint : Ease::OutQuint)
      .OnEnd([this] { myCamera->vortex.SetAmount(0); });
  tag.ReadNext(tag->Int("next", 500) + breath);
  if (comes || !tag.IsLive()) return;
  Node& light = *Ref(App::Get().templates.Instantiate("LightParticle", node));
  light.SetPosition({0, 0, lightDepth});
  App::Get().tweens.Wait(light, lightSeconds).OnEnd([&light] { light.Destroy(); });
}

/// Bright parts of the picture glow while the white of StoryCovers comes and goes.
void NovelCameraController::Flash(const Delivery& tag) {
  const int start = tag->Int("start", 300), wait = tag->Int("wait"), end = tag->Int("end", 300);
  // With the default start and end and a wait of 100, the story goes on after 700 ms, unless
  // "next" says otherwise.
  tag.ReadNext(tag->Int("next", start + wait + end));
  if (!tag.IsLive()) return;
  const auto show = [this](float amount) {
    // The last step of the fall has the amount 0, and so switches the glow off again.
    myCamera->bloom.SetOn(amount > 0);
    myCamera->bloom.SetAmount(amount);
  };
  // Dividing by 2000 turns milliseconds into seconds and halves them: 300 becomes 0.15.
  const double dawn = start / 2000.0, dusk = end / 2000.0;
  Tweens& tweens = App::Get().tweens;
  // The fall is started only when the rise has ended, so that they never set the glow together. It
  // first holds the brightest value for as long as it will then take to fall.
  tweens.Value(*this, 0, brightest, dawn, show).OnEnd([this, &tweens, dusk, show] {
    tweens.Value(*this, brightest, 0, dusk, show).After(dusk);
  });
}

}  // namespace Zeph::Novel
