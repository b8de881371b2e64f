/*
 * Draws one partner on a ring and makes him blink now and then. CalcPos turns an angle into a
 * place; once the node has been moved there, UpdateImage reads its height back and derives size
 * and darkness from it. Apart from that, Update starts a routine at random that lays the eye
 * pictures over the portrait. Whether the node of imgCharaBlink is active tells that the eyes are
 * just closing.
 */
#include "closed/partner/member_blink.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

#include "core/util_random.h"
#include "data/partners/member.h"
#include "data/tables/user.h"
#include "engine/app.h"
#include "engine/pictures/material.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Model {
namespace {

const Kind<MemberBlink> kind("MemberBlink");

/// What those at the back sink into.
constexpr Color night{0.04f, 0.063f, 0.16f, 1};

}  // namespace

void MemberBlink::Wire(Wires& w) { w(imgChara, "imgChara")(imgCharaBlink, "imgCharaBlink").Set(radius, "radius"); }

void MemberBlink::Awake() {
  // Each portrait gets a material of its own, since its darkness is set there and must not reach
  // the others.
  imgChara->SetMaterial(std::make_shared<Material>("overlay"));
  imgChara->GetMaterial()->Set("_Color", night.WithAlpha(0));
  imgCharaBlink->node->SetActive(false);
}

void MemberBlink::Setup(Row<User_Member> userMember) {
  // Before the first Setup IsNobody is false, so a portrait that comes with the layout is drawn
  // and may blink.
  isUseUserMember = true;
  shownMember = std::move(userMember);
  imgChara->node->SetActive(shownMember != nullptr);
  if (!shownMember) return;
  const MemberImage& pictures = Member::GetImageData(shownMember->member_id);
  imgChara->node->GetOrAdd<RowPicture>().Show(pictures.imgPath, pictures.GetWholeBodyPath());
}

// ---------------------------------------------------------------- the ring

void MemberBlink::UpdateImage() {
  const float height = radius * CIRCLE_HEIGHT_RATIO;
  const float y = node->Position().y;
  // With a radius of 200 the height is 100. The rearmost stands at y = 100 and gets 0.55; the
  // foremost stands at -50, as the near half is flatter, and gets 0.775 rather than MAX_SCALE.
  const float scale = Lerp(MAX_SCALE, MIN_SCALE, std::clamp((height + y) / (2 * height), 0.0f, 1.0f));
  node->SetScale({scale, scale, 1});
  imgChara->SetColor(imgChara->GetColor().WithAlpha(IsNobody() ? 0 : 1));
  // Half dark at the very back, where y is half the radius; the near half has a negative y and
  // stays clear. The radius must not be 0.
  if (!IsNobody()) imgChara->GetMaterial()->Set("_Color", night.WithAlpha(std::max(0.0f, y / radius)));
  imgCharaBlink->SetColor(imgChara->GetColor());
}

/// Its near half is drawn flatter than its far one.
Vec3 MemberBlink::CalcPos(float angle) const {
  const float turn = angle * std::numbers::pi_v<float> / 180;
  const float depth = std::sin(turn) * (std::sin(turn) < 0 ? 0.5f : 1);
  return {radius * std::cos(turn), radius * depth * CIRCLE_HEIGHT_RATIO, 0};
}

// ---------------------------------------------------------------- blinking

void MemberBlink::Update() {
  const bool isBlinking = imgCharaBlink->node->IsSelfActive();
  // About one frame in ten passes. A routine that still waits with open eyes doesn't count as
  // blinking, so it is stopped and a new wait is drawn.
  if (blinkSpriteDict.empty() || IsNobody() || isBlinking || UtilRandom::Next(10) != 0) return;
  blinking.Stop();
  StartRoutine(blinking, Blink());
}

Routine MemberBlink::Blink() {
  co_await Seconds(Between(0.1, 3));
  co_await CloseEyes();
}

Routine MemberBlink::CloseEyes() {
  if (!SetBlinkSprite(1)) co_return;
  co_await Seconds(Between(0.03, 0.06));
  // If only the first picture exists, this hides it again, and the eyes are open after the half
  // closed step.
  if (!SetBlinkSprite(2)) co_return;
  co_await Seconds(Between(0.05, 0.1));
  imgCharaBlink->node->SetActive(false);
}

double MemberBlink::Between(double least, double most) {
  return std::uniform_real_distribution<double>(least, most)(App::Get().random);
}

/// Without such a picture the eyes are open.
bool MemberBlink::SetBlinkSprite(int index) {
  const auto found = blinkSpriteDict.find(index);
  const bool isThere = found != blinkSpriteDict.end() && found->second;
  imgCharaBlink->SetSprite(isThere ? found->second : nullptr);
  imgCharaBlink->node->SetActive(isThere);
  return isThere;
}

}  // namespace Zeph::Model
