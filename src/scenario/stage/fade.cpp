/*
 * Closes and opens a cover by moving one number, cutoutRange, between 0 (open) and 1 (covered).
 * FadeIn and FadeOut stop the routine on its way, settle the look and start Move, which sets the
 * range after each drawn picture and runs the action at the end. Colour, mask and depth stay as
 * they are until a later call changes them. Init has to come before any fade, because it finds the
 * `fade` that Show writes to.
 */
#include "scenario/stage/fade.h"

#include <cstdlib>
#include <sstream>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/sprite.h"
#include "engine/pictures/texture.h"
#include "engine/scene/node.h"
#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "scenario/stage/fade_image.h"

namespace Zeph {
namespace {

const Kind<Fade> kind("Fade");
/// The depth of the pages' camera. There the sorting layer puts the cover above pages, and below dialogs and the
/// waiting overlay.
constexpr float frontDepth = -1;
constexpr float backDepth = -2;

}  // namespace

void Fade::Wire(Wires& w) {
  fadeCamera = node->Get<Layer>();
  fadeImage = node->Get<FadeImage>();
  std::string masks;
  w.Set(masks, "texture");
  std::istringstream names(masks);
  for (std::string name; names >> name;) {
    const SpriteRef mask = App::Get().sprites.Find(name);
    // A mask that isn't found still takes its place in the list, so that the numbers of those
    // after it don't shift.
    texture.push_back(mask ? mask->texture : nullptr);
  }
}

Fade* Fade::Create(Node* parent) {
  Node* made = App::Get().templates.Instantiate("FadeCanvas", parent);
  Fade* created = made ? made->Get<Fade>() : nullptr;
  if (created) created->Init();
  return created;
}

void Fade::Init() {
  fade = node->Get<IFade>();
  // Init runs in Create and again in Start. A depth that SetLook has chosen in between must
  // survive that, so only an unset one is filled in.
  if (!fadeCamera->cameraDepth) fadeCamera->SetCameraDepth(frontDepth);  // never the camera of a story's stage
  fade->SetRange(cutoutRange);
}

void Fade::Start() { Init(); }

void Fade::FadeIn(float time, const std::string& color, const std::string& cameraPosition,
                  const std::string& maskType, Action action) {
  // Two routines at once would both write cutoutRange.
  StopRoutines();
  if (time > 0) SetLook(color, cameraPosition, maskType);
  StartRoutine(running, Move(1, time, std::move(action)));
}

void Fade::FadeOut(float time, const std::string& maskType, Action action) {
  StopRoutines();
  if (time > 0) SetMask(maskType);
  StartRoutine(running, Move(0, time, std::move(action)));
}

void Fade::FadeInRestore(const std::string& color, const std::string& cameraPosition, const std::string& maskType) {
  SetLook(color, cameraPosition, maskType);
  Show(1);
}

bool Fade::HidesAll() const {
  return cutoutRange >= 1 && fadeImage->GetColor().a >= 1 && fadeCamera->cameraDepth == frontDepth;
}

Routine Fade::Move(float target, float time, Action action) {
  const float from = cutoutRange;
  // The time is meant for the whole way from 0 to 1: from 0.75 to 1 with 2 seconds takes 2 * 0.25
  // = 0.5 seconds.
  const double length = time * std::abs(target - from), start = App::Get().GameTime();
  while (time > 0) {
    co_await AfterDrawn();
    const double past = App::Get().GameTime() - start;
    if (past > length) break;
    Show(Lerp(from, target, static_cast<float>(past / length)));
  }
  // Sets the exact end, which the loop leaves before reaching. Without time the loop is passed
  // over, and this and the action happen without waiting for a drawn picture.
  Show(target);
  Run(action);
}

void Fade::Show(float range) {
  cutoutRange = range;
  fade->SetRange(range);
}

void Fade::SetLook(const std::string& color, const std::string& cameraPosition, const std::string& maskType) {
  Color read;
  // A colour that can't be read leaves the former one. It has to be set before SetMask, which
  // hands the image's colour to the material along with the mask.
  if (App::Get().styles.ReadColor(color, read)) fadeImage->SetColor(read);
  if (cameraPosition == "front") fadeCamera->SetCameraDepth(frontDepth);
  if (cameraPosition == "back") fadeCamera->SetCameraDepth(backDepth);
  SetMask(maskType);
}

/// An unknown mask number gives the first mask.
void Fade::SetMask(const std::string& maskType) {
  // Text that isn't a number reads as 0. With three masks "2" gives the last one, and "7" falls
  // back to the first.
  const size_t number = std::strtoul(maskType.c_str(), nullptr, 10);
  if (!texture.empty()) fadeImage->UpdateMaskTexture(texture[number < texture.size() ? number : 0]);
}

void Fade::Unload() {
  LogInfo("<color=red>Fade OnDestroy START</color>");
  for (auto& mask : texture) mask = nullptr;
  // The image shares ownership of its mask, so emptying the list alone wouldn't free that one.
  fadeImage->UpdateMaskTexture(nullptr);
  LogInfo("<color=red>Fade OnDestroy END</color>");
}

}  // namespace Zeph
