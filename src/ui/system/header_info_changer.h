#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Tells the header where the player's main story stands: chapter, episode, and whose story it is.
class HeaderInfoChanger : public Component {
 public:
  /// The icons of all partners who have a main story.
  std::vector<SpriteRef> spriteArray;

  Stream<int> OnUpdateChapter() const { return updateChapter; }
  Stream<int> OnUpdateStory() const { return updateStory; }
  Stream<std::string> OnUpdateMemberName() const { return updateName; }
  /// Empty when there is no icon.
  Stream<SpriteRef> OnUpdateMemberImage() const { return updateImage; }

  /// Publishes chapter, episode, partner and icon of the active main story; nothing while there is none. One whose
  /// next episode this package lacks counts from its beginning.
  void UpdateInfo();

  void Wire(Wires& w) override;

 private:
  SpriteRef IconOf(int mainMemberId) const;

  Signal<int> updateChapter;
  Signal<int> updateStory;
  Signal<std::string> updateName;
  Signal<SpriteRef> updateImage;
};

}  // namespace Zeph
