/*
 * Works out how large a still is shown, cropped or whole and upright or turned, and moves the
 * nodes to match. StillFit does the arithmetic, while the manager holds the two flags and the
 * place of the current version. Buttons change a flag and then go through Arrange, as does Measure
 * after a change of screen size.
 */
#include "storylibrary/still_detail_button_manager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "ui/input/char_detail_zoom_scaler.h"

namespace Zeph::Partner {
namespace {

const Kind<StillDetailButtonManager> kind("StillDetailButtonManager");

constexpr double turnTime = 0.2, turnDelay = 0.1;

}  // namespace

// ---------------------------------------------------------------- sizes

float StillFit::Scale(bool isFull, bool isSideways) const {
  // On a canvas of 1000 by 2000, a still of 4000 by 2000 gets 0.25 upright. Turned, 1000 isn't
  // more than 2000 in the test below, so it gets 2000 / 4000 = 0.5.
  if (!isFull) return 1;
  if (!isSideways) return canvas.x / still.x;
  // Turned, its width lies along the screen's height, unless its height comes nearer to filling the width.
  const bool isVertical = std::abs(still.y - canvas.x) > std::abs(still.x - canvas.y);
  return isVertical ? canvas.x / still.y : canvas.y / still.x;
}

Vec2 StillFit::Size(bool isFull, bool isSideways) const {
  const Vec2 size = still * Scale(isFull, isSideways);
  return isSideways ? Vec2{size.y, size.x} : size;
}

// ---------------------------------------------------------------- the still

void StillDetailButtonManager::Wire(Wires& w) { w(imgStill, "imgStill")(content, "content")(scaler, "scaler"); }

bool StillDetailButtonManager::InitContent(std::vector<SpriteRef> versions) {
  // Versions that failed to load are null; without them, front() and the index meet only real
  // sprites.
  std::erase(versions, nullptr);
  stillArray = std::move(versions);
  if (stillArray.empty()) return false;
  imgStill->SetSprite(stillArray.front());
  const Vec2 picture = stillArray.front()->body;
  // A picture wider than high starts in the full view, others start cropped.
  isFullScreen = picture.x > picture.y;
  App::Get().scenes.size.Subscribe(*this, [this, picture](Vec2) { Measure(picture); });
  return true;
}

void StillDetailButtonManager::Measure(Vec2 picture) {
  const Vec2 canvas = scaler->node->Size();
  // The larger ratio makes the picture cover the canvas: 2000 by 1000 on 1000 by 2000 gives
  // max(0.5, 2) = 2, so 4000 by 2000.
  fit = {picture * std::max(canvas.x / picture.x, canvas.y / picture.y), canvas};
  imgStill->node->SetSize(fit.still);
  Arrange(false);
}

void StillDetailButtonManager::FuncDifference() {
  // Needs at least one version, as the remainder by zero is undefined.
  stillIndex = (stillIndex + 1) % stillArray.size();
  imgStill->SetSprite(stillArray[stillIndex]);
}

bool StillDetailButtonManager::HasFullView() const {
  return !stillArray.empty() && (fit.IsCropped(isSideways) || scaler->Scale() > 1.01f);
}

void StillDetailButtonManager::FuncFullScreen() {
  // When only the zoom differs, the flag stays and Arrange just resets the zoom.
  if (fit.IsCropped(isSideways)) isFullScreen = !isFullScreen;
  Arrange(true);
}

void StillDetailButtonManager::FuncSwitch() {
  isSideways = !isSideways;
  Arrange(true);
}

void StillDetailButtonManager::Arrange(bool isTween) {
  const Vec2 size = fit.Size(isFullScreen, isSideways);
  isTween ? scaler->ResetScale(size) : scaler->Resize(size);
  const float scale = fit.Scale(isFullScreen, isSideways);
  Tweens& tweens = App::Get().tweens;
  // A tween still running from an earlier tap would pull the same node towards another end.
  tweens.Cancel(*imgStill->node);
  tweens.Cancel(*content);
  const double seconds = isTween ? turnTime : 0, delay = isTween ? turnDelay : 0;
  tweens.Scale(*imgStill->node, {scale, scale, 1}, seconds).After(delay);
  tweens.Rotate(*content, {0, 0, isSideways ? -90.f : 0.f}, seconds).After(delay);
}

}  // namespace Zeph::Partner
