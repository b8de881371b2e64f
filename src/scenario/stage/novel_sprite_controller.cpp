/*
 * Puts people and places on the stage when a tag first loads them, and shows or hides the colour
 * behind them. Whatever Bring creates gets a node below this one, joins the app and performs the
 * tag that called for it.
 */
#include "scenario/stage/novel_sprite_controller.h"

#include <algorithm>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "scenario/novel_app.h"
#include "scenario/stage/background.h"
#include "scenario/stage/persona.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelSpriteController> kind("NovelSpriteController");

constexpr float farthest = 100;

}  // namespace

void NovelSpriteController::Wire(Wires& w) {
  w(baseColor, "baseColor");
  baseColor->node->SetPosition({0, 0, farthest * Standee::unit});
}

void NovelSpriteController::Perform(const Delivery& tag) {
  if (tag->Is("bg_load") || tag->Is("still_load")) return Bring<Background>(tag, tag->Text("name"));
  if (tag->Is("persona_load")) return Bring<Persona>(tag, Persona::NameOf(tag.GetTag()));
  if (tag->Is("base_color")) {
    baseColor->SetColor(baseColor->GetColor().WithAlpha(tag->Has("color") ? 0 : 1));
    tag.ReadNext();
  }
}

/// Creates a person or a place, unless it is there already: then it performs the tag itself.
template <class T>
void NovelSpriteController::Bring(const Delivery& tag, const std::string& name) {
  const auto known = node->GetBelow<Standee>(true);
  // A person's name includes the clothes here, so the same person in other clothes gets a node of
  // his own.
  if (std::ranges::any_of(known, [&](const Standee* each) { return each->IsMeant(tag.GetTag()); })) return;
  T& made = node->AddChild(name).template Add<T>();
  // Joining comes before performing, because Persona already uses the app while it handles its
  // first tag.
  app->Add(made);
  made.Perform(tag);
}

}  // namespace Zeph::Novel
