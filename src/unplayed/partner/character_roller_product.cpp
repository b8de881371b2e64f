/*
 * Shows picture 0, waits for a time drawn between 5 and 12 seconds, then closes the eyes; if the
 * picture can't be set, it ends at once.
 */
#include "unplayed/partner/character_roller_product.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"

namespace Zeph::Partner {
namespace {

const Kind<CharacterRollerProduct> kind("CharacterRollerProduct");

}  // namespace

Routine CharacterRollerProduct::Blink() {
  if (!SetBlinkSprite(0)) co_return;
  co_await Seconds(Between(5, 12));
  co_await CloseEyes();
}

}  // namespace Zeph::Partner
