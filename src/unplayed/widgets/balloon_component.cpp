/*
 * Shows one of two label parts according to the balloon's type. Init picks the part, switches both
 * parents to match and fills in both texts, so it can be called again with other data.
 */
#include "unplayed/widgets/balloon_component.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<BalloonComponent> kind("BalloonComponent");

}  // namespace

void BalloonComponent::Wire(Wires& w) {
  w.Optional(limitCountData.balloonParent, "limitCount").Optional(firstDiscountData.balloonParent, "firstDiscount");
  w(limitCountData.textValue, "textValue")(firstDiscountData.text, "text");
}

void BalloonComponent::Init(const BalloonData& data) {
  // Cleared first, so that the type NONE, or one without a part here, matches neither address
  // below and hides both.
  balloonData = nullptr;
  if (data.balloonType == GameConfig::BalloonType::LIMIT_COUNT) balloonData = &limitCountData;
  if (data.balloonType == GameConfig::BalloonType::FIRST_DISCOUNT) balloonData = &firstDiscountData;
  const auto show = [this](const BalloonObjBase& part) {
    if (part.balloonParent) part.balloonParent->SetActive(&part == balloonData);
  };
  show(limitCountData);
  show(firstDiscountData);
  // Both labels are written whichever part is seen, so both must be wired.
  limitCountData.textValue->SetText(std::to_string(data.balloonValue));
  firstDiscountData.text->SetText(data.balloonText);
}

}  // namespace Zeph
