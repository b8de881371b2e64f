/*
 * Shows a word as letters or as a picture, before one of three lights and with a coloured trail.
 * Both ways begin with Shine, then fill one of text and picture and empty the other.
 * FadeOutTextOutline works on the edge that the last written word left behind.
 */
#include "devtools/pen_light.h"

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
  // The lights must stand in the order of FAR_TYPE, since Shine uses its value as the index.
  w(trail, "trail")(far[0], "farYellow")(far[1], "farPink")(far[2], "farBlue")(text, "text")(textImage,
                                                                                             "textImage");
  w.Set(wordColorAtLeaderSkill, "leaderSkill").Set(wordColorAtFriendSkill, "friendSkill").Set(edgeWidth, "edge");
}

void PenLight::SetActive(Color effectColor, const std::string& word, FAR_TYPE farType) {
  Shine(effectColor, farType);
  textImage->SetSprite(nullptr);
  text->SetText(word);
  wornEdge = farType == FAR_TYPE::YELLOW ? 0 : edgeWidth;
  text->SetOutline(wornEdge, farType == FAR_TYPE::BLUE ? wordColorAtLeaderSkill : wordColorAtFriendSkill);
}

void PenLight::SetActive(Color effectColor, SpriteRef word, FAR_TYPE farType) {
  Shine(effectColor, farType);
  text->SetText("");
  textImage->SetSprite(std::move(word));
  textImage->SetNativeSize();
}

void PenLight::Shine(Color effectColor, FAR_TYPE farType) {
  // A flash still running would go on changing the edge of the new word.
  App::Get().tweens.Cancel(*this);
  trail->SetColor(effectColor);
  trail->Restart();
  for (size_t i = 0; i < far.size(); ++i) far[i]->SetActive(i == static_cast<size_t>(farType));
}

void PenLight::FadeOutTextOutline() {
  // Only the hue counts, as show sets its own alpha. So a second flash works although the first
  // ended at 0.
  const Color edge = text->OutlineColor();
  const auto show = [this, edge](float alpha) { text->SetOutline(wornEdge, edge.WithAlpha(alpha)); };
  App::Get().tweens.Cancel(*this);
  App::Get().tweens.Value(*this, 0, 1, flashTime, show).OnEnd([show] { show(0); });
}

}  // namespace Zeph
