#include "ui/widgets/bonus_item_chenger.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"

namespace Zeph {
namespace {

const Kind<BonusItemChenger> kind("BonusItemChenger");

}  // namespace

void BonusItemChenger::Wire(Wires& w) { w(imgItem, "imgItem"); }

void BonusItemChenger::SetImage(SpriteRef sprite) {
  if (sprite) imgItem->SetSprite(std::move(sprite));
  node->SetActive(true);
}

void BonusItemChenger::HideImage() { node->SetActive(false); }

}  // namespace Zeph
