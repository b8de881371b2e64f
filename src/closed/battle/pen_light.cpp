/*
 * Shows a skill's word with a coloured trail, a light behind it, and either outlined letters or a
 * picture in their place. Choosing one of the lights also chooses the outline; wornEdge and
 * usualAlpha keep its width and strength, on which later changes and the flash build.
 */
#include "closed/battle/pen_light.h"

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/particles.h"

namespace Zeph {
namespace {

const Kind<PenLight> kind("PenLight");

constexpr double flashTime = 0.16;

}  // namespace

void PenLight::Wire(Wires& w) {
  w(trail, "trail")(farObj, "far")(text, "text")(textImage, "textImage");
  w.Set(farColors[0], "yellow").Set(farColors[1], "pink").Set(farColors[2], "blue");
  w.Set(wordColorAtLeaderSkill, "leaderSkill").Set(wordColorAtFriendSkill, "friendSkill").Set(edgeWidth, "edge");
}

// Kept before another picture can take its place, so that the coloured lights can bring it back.
void PenLight::Awake() { light = farObj->GetSprite(); }

void PenLight::SetParticleGradation(Color color) {
  // Ends a flash that still runs for the word before; it would go on changing the outline.
  App::Get().tweens.Cancel(*this);
  trail->SetColor(color);
  trail->Restart();
}

void PenLight::SetTextAndFar(const std::string& word, FAR_TYPE type) {
  // Has to come first, as it paints the light white.
  SetTextAndFar(word, light);
  farObj->SetColor(farColors.at(static_cast<size_t>(type)));
  wornEdge = type == FAR_TYPE::YELLOW ? 0 : edgeWidth;
  const Color edge = type == FAR_TYPE::BLUE ? wordColorAtLeaderSkill : wordColorAtFriendSkill;
  usualAlpha = edge.a;
  text->SetOutline(wornEdge, edge);
}

void PenLight::SetTextAndFar(const std::string& word, const SpriteRef& far) {
  textImage->SetSprite(nullptr);
  text->SetText(word);
  farObj->SetSprite(far);
  farObj->SetColor(White);
}

void PenLight::SetActive(Color effectColor, const SpriteRef& word) {
  SetParticleGradation(effectColor);
  text->SetText("");
  textImage->SetSprite(word);
  // The size is that of the sprite, so this must follow SetSprite.
  textImage->SetNativeSize();
}

void PenLight::SetWordOutlineColor(Color color) {
  text->SetOutline(wornEdge, color.WithAlpha(text->OutlineColor().a));
}

void PenLight::SetWordOutlineColor(float alphaRatio) {
  // Reckons from the usual strength, not the present one, so repeated calls don't add up: 0.5 of a
  // usual 0.8 is 0.4 each time.
  text->SetOutline(wornEdge, text->OutlineColor().WithAlpha(usualAlpha * alphaRatio));
}

void PenLight::FadeOutTextOutline() {
  const auto show = [this](float alphaRatio) { SetWordOutlineColor(alphaRatio); };
  App::Get().tweens.Cancel(*this);
  // The edges end at strength 0. A new colour alone keeps that strength and leaves them unseen.
  App::Get().tweens.Value(*this, 0, 1, flashTime, show).OnEnd([show] { show(0); });
}

}  // namespace Zeph
