#pragma once

#include "data/partners/member_sprites.h"

namespace Zeph::Model {

/// A partner's pictures in a deck, for a view that keeps them.
struct DeckSprite {
  engine::SpriteRef d, wholeBody;
};

/// Knows the card's pictures from now on. Both are empty in this edition, where each strip reads its own.
inline DeckSprite CacheDeckSprite(int memberId, bool /*isDeckSpriteOnly*/) {
  MemberSprites::GetImageData(memberId);
  return {};
}

}  // namespace Zeph::Model
