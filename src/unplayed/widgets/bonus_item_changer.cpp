/*
 * Shows and hides a bonus item by switching its whole node. Hiding leaves the sprite in place,
 * which is why SetImage can be called without one later.
 */
#include "unplayed/widgets/bonus_item_changer.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"

namespace Zeph {
namespace {

const Kind<BonusItemChanger> kind("BonusItemChanger");

}  // namespace

void BonusItemChanger::Wire(Wires& w) { w(imgItem, "imgItem"); }

void BonusItemChanger::SetImage(SpriteRef sprite) {
  if (sprite) imgItem->SetSprite(std::move(sprite));
  node->SetActive(true);
}

void BonusItemChanger::HideImage() { node->SetActive(false); }

}  // namespace Zeph
