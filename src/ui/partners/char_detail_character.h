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

  /// With an action, a tap runs that instead. For a partner who isn't drawn in small nothing is shown.
  void Initialize(const m_Member& card, Action click = {}, Action clickBadge = {});
  /// Plays a clip once; then he idles again.
  void SetAction(GameConfig::SDChara::AnimIndex index);
  void SetBadge(bool isShown);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void OnClick();

  Action onClick, onClickBadge;
};

}  // namespace Partner
}  // namespace Zeph
