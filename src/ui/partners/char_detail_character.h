#pragma once

#include "core/config/sd_chara.h"
#include "ui/partners/base_character_action.h"

namespace engine {
class Button;
}

namespace Zeph {

class SmallFigure;
struct m_Member;

namespace Partner {

/// A partner's small figure beside his card. He idles, and does something else at each tap.
///
///   <use name="sdChara" template="partners/CardFigure" at="468 190"/>
class CharDetailCharacter : public Battle::BaseCharacterAction {
 public:
  Ref<SmallFigure> figure;
  Ref<Button> btnClick;
  /// May be missing.
  Ref<Button> btnClickBadge;

  /// How large he is with an action of his own; 0: as large as without one.
  float scaleWithAction = 0;

  /// With an action, a tap runs that instead. For a partner who isn't drawn in small nothing is shown.
  void Initialize(const m_Member& card, Action click = {}, Action clickBadge = {});
  /// He goes, until somebody is shown again.
  void Uninitialize();
  /// Plays a clip once; then he idles again.
  void SetAction(GameConfig::SDChara::AnimIndex index);
  void SetBadge(bool isShown);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void OnClick();

  Action onClick, onClickBadge;
  Vec3 usualScale;
};

}  // namespace Partner
}  // namespace Zeph
