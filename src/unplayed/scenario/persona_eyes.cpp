/*
 * Lays blinking eyes over a face by changing the sprite of one Image. Blink runs as an endless
 * routine, and tags that are meant for the same Persona hide the eyes, bring them back or stop the
 * blinking. The pending tween and isBlink are what these paths share, so each change first settles
 * what the one before left running.
 */
#include "unplayed/scenario/persona_eyes.h"

#include <algorithm>
#include <array>
#include <random>
#include <string_view>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "scenario/stage/persona.h"

namespace Zeph::Novel {
namespace {

const Kind<PersonaEyes> kind("PersonaEyes");

/// What else can stop or resume the blinking.
constexpr std::array<std::string_view, 6> changes{"persona_on",   "persona_off", "persona_move",
                                                  "persona_face", "persona_pos", "persona_mod"};

}  // namespace

void PersonaEyes::Wire(Wires& w) { w.Set(eyes1, "eyes1").Set(eyes2, "eyes2").Set(eyes3, "eyes3"); }

void PersonaEyes::Awake() {
  sr = node->Get<Image>();
  persona = node->GetAbove<Persona>(true);
  OnEyes1();
}

// A tag may have turned the blinking off, and then enabling must not start it again.
void PersonaEyes::OnEnable() {
  if (isBlink) StartRoutine(Blink());
}

void PersonaEyes::Perform(const Delivery& tag) {
  if (!persona || !node->IsActive() || !persona->IsMeant(tag.GetTag())) return;
  const bool comes = tag->Name.starts_with("persona_show");
  // A show hides the eyes first, too, and brings them back after the tag's seconds, so that they
  // don't stand there before the face has come.
  if (comes || tag->Name.starts_with("persona_hide")) SetVisible(false);
  if (comes) ShowEyes(tag.Seconds());
  if (tag->Is("persona_on")) SetVisible(true);
  if (comes || std::ranges::find(changes, tag->Name) != changes.end()) SetBlink(tag.GetTag());
}

// ---------------------------------------------------------------- what is seen of them

void PersonaEyes::Show(const SpriteRef& eyes) { sr->SetSprite(eyes); }

// Cancels a waiting ShowEyes, or a hide soon after a show would be undone when the wait ends.
void PersonaEyes::SetVisible(bool isVisible) {
  coming.Cancel();
  sr->SetCrossFade(isVisible ? 1 : 0);
}

void PersonaEyes::ShowEyes(float seconds) {
  coming.Cancel();
  coming = App::Get().tweens.Wait(*this, seconds).OnEnd([this] { SetVisible(true); });
}

// ---------------------------------------------------------------- blinking

void PersonaEyes::SetBlink(const Tag& tag) {
  const bool blinks = tag.Int("blink", 1) == 1;
  if (blinks == isBlink) return;
  isBlink = blinks;
  StopRoutines();
  if (blinks) StartRoutine(Blink());
  blinks ? OnEyes1() : OnEyes3();
}

Routine PersonaEyes::Blink() {
  constexpr std::array steps{&PersonaEyes::OnEyes2, &PersonaEyes::OnEyes3, &PersonaEyes::OnEyes2,
                             &PersonaEyes::OnEyes1};
  while (true) {
    // The distribution includes both ends, hence the - 1: the wait is 5 to 11 seconds. The four
    // steps after it take 0.06 seconds each, 0.24 in all.
    co_await Seconds(std::uniform_int_distribution(BLINK_SECOND_MIN, BLINK_SECOND_MAX - 1)(App::Get().random));
    for (const auto step : steps) {
      (this->*step)();
      co_await Seconds(0.06);
    }
  }
}

}  // namespace Zeph::Novel
