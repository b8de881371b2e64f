#pragma once

#include <map>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/base/geometry.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace Zeph {

struct User_Member;

namespace Model {

/// A partner's portrait on a ring of partners that is seen from the front: the farther back he stands, the smaller
/// and darker he is.
class MemberBlink : public Component {
 public:
  static constexpr float MIN_SCALE = 0.55f;
  static constexpr float MAX_SCALE = 0.85f;
  static constexpr float CIRCLE_HEIGHT_RATIO = 0.5f;

  Ref<Image> imgChara;
  /// The closing eyes, which lie over the portrait.
  Ref<Image> imgCharaBlink;
  float radius = 1;
  /// 1: half closed eyes, 2: closed ones. A partner without these pictures doesn't blink.
  std::map<int, SpriteRef> blinkSpriteDict;

  /// No card hides the portrait.
  void Setup(Row<User_Member> userMember);
  /// To be called when the portrait has moved.
  void UpdateImage();
  /// The place on the ring: degrees, counted from the right against the clock.
  Vec3 CalcPos(float angle) const;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void Update() override;
  /// Waits with open eyes, then closes them once.
  virtual Routine Blink();
  Routine CloseEyes();
  bool SetBlinkSprite(int index);
  /// A random time, in seconds.
  static double Between(double least, double most);

 private:
  bool IsNobody() const { return isUseUserMember && !shownMember; }

  Row<User_Member> shownMember;
  bool isUseUserMember = false;
  Routine blinking;
};

}  // namespace Model
}  // namespace Zeph
