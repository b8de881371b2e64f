#pragma once

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Image;
}

namespace Zeph::Novel {

class Persona;

/// The eyes of an OlderFigure, a picture over his face. They blink now and then, and in a story follow his tags.
class PersonaEyes : public Component, public Performer {
 public:
  /// Whole seconds from one blink to the next; fewer than the second.
  static constexpr int BLINK_SECOND_MIN = 5, BLINK_SECOND_MAX = 12;

  /// Whose eyes they are; nobody's outside a story.
  Ref<Persona> persona;
  /// Open, half closed, closed.
  SpriteRef eyes1, eyes2, eyes3;

  void OnEyes1() { Show(eyes1); }
  void OnEyes2() { Show(eyes2); }
  void OnEyes3() { Show(eyes3); }

  void SetVisible(bool isVisible);
  /// After these seconds.
  void ShowEyes(float seconds);
  /// Unlike a figure's own lids, they stay closed with every `blink` but 1.
  void SetBlink(const Tag& tag);

  void Wire(Wires& w) override;
  void Perform(const Delivery& tag) override;

 protected:
  void Awake() override;
  void OnEnable() override;

 private:
  void Show(const SpriteRef& eyes);
  Routine Blink();

  Ref<Image> sr;
  bool isBlink = true;
  Tween coming;
};

}  // namespace Zeph::Novel
