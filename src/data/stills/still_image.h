#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/pictures/sprite.h"

namespace Zeph::Model {

/// The pictures of one still: a small one, and as many large ones as it has versions. A page keeps this object as
/// long as it wants the pictures; what comes after that is dropped.
class StillImage : public Object {
 public:
  using GetSprite = std::function<void(SpriteRef)>;
  using GetSprites = std::function<void(std::vector<SpriteRef>)>;

  StillImage(int id, int num);

  const int stillId;
  const int stillNum;
  const std::string imgPath;
  /// In the order of the versions; empty where one couldn't be read.
  std::vector<SpriteRef> stills;

  /// The callback runs when the picture has come, and never when it can't be read.
  void SetThumbnail(GetSprite callback);
  /// The callback runs once, when all versions have come or failed; never for a still without pictures.
  void SetStillDifferenceData(GetSprites callback);

  /// The next version; the first one follows the last.
  int NextStill(int index) const { return index + 1 < stillNum ? index + 1 : 0; }

 private:
  void Request(const std::string& name, GetSprite callback);
};

}  // namespace Zeph::Model
