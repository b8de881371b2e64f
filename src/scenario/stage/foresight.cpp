/*
 * Walks ahead through the script and keeps unpacked what is on the stage now or will be by the
 * next page. At each live tag Look gathers the coming tags that show something, SeenBy turns them
 * into textures, and Perform has these read ahead and the others put away. `needed` holds what is
 * wanted now; `unpacked` also remembers textures that couldn't be put away yet.
 */
#include "scenario/stage/foresight.h"

#include <algorithm>

#include "engine/figure/layered_figure.h"
#include "engine/pictures/texture.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "net/cache/util_file.h"
#include "scenario/novel_app.h"
#include "scenario/stage/persona.h"

namespace Zeph::Novel {
namespace {

const Kind<Foresight> kind("Foresight");

bool Shows(const Tag& tag) {
  return tag.Name.find("_show") != std::string::npos || tag.Is("persona_mod") || tag.Is("fade_in");
}

/// What shows something from this tag on, before the next page has come, whichever way the reader takes. Labels lie
/// further on than who names them.
void Look(const Script& script, size_t at, std::vector<const Tag*>& found) {
  for (; at < script.size(); ++at) {
    const Tag& tag = script[at];
    if (Shows(tag)) found.push_back(&tag);
    const bool leads = tag.Is("jump") || tag.Is("if") || tag.Is("dialog_load");
    for (const std::string& label : leads ? tag.List("target") : std::vector<std::string>()) {
      const auto isThere = [&](const Tag& each) { return each.Is("target") && each.Text("name") == label; };
      const auto place = std::find_if(script.begin() + static_cast<std::ptrdiff_t>(at), script.end(), isThere);
      // A label that isn't found gives the end of the script, where the walk stops at once. Labels
      // are searched only further on, so the recursion can't go round in circles.
      Look(script, static_cast<size_t>(place - script.begin()), found);
    }
    // Looking one tag ahead lets a walk that begins on a "p" go past it to the following page,
    // instead of ending where it starts.
    const bool isPageNext = at + 1 < script.size() && script[at + 1].Is("p");
    if (isPageNext || tag.Is("jump") || tag.Is("if") || tag.Is("dialog_show")) return;
  }
}

}  // namespace

void Foresight::Perform(const Delivery& tag) {
  if (!tag.IsLive()) return;
  if (!tag->Name.starts_with("dialog_")) needed.clear();  // each option names what follows on it alone
  const NovelState& state = app->GetReading()->Store.GetState();
  std::vector<const Tag*> next;
  // Steps back to the tag before `next`, so that it counts, too: 5 gives 4. The max keeps an
  // unsigned 0 from wrapping round.
  Look(*state.script, std::max<size_t>(state.next, 1) - 1, next);
  needed.merge(SeenBy(next));
  for (const auto& texture : needed) Texture::ReadAhead(texture);
  unpacked.insert(needed.begin(), needed.end());
  // A texture that refuses to be put away stays in the set and is asked again at the next live
  // tag.
  std::erase_if(unpacked, [&](const auto& texture) { return !needed.contains(texture) && texture->PutAway(); });
  // While somebody reads, all that belongs to the page is seen.
  if (tag->Is("p")) Texture::FreeUnused();
}

Foresight::Textures Foresight::SeenBy(const std::vector<const Tag*>& tags) const {
  Textures seen;
  for (const Standee* each : node->GetBelow<Standee>(true)) {
    const auto isMeant = [each](const Tag* tag) { return each->IsMeant(*tag); };
    if (each->IsShown() || std::ranges::any_of(tags, isMeant)) seen.insert(each->GetTexture());
  }
  for (const Tag* tag : tags) {
    if (!tag->Is("persona_mod")) continue;
    // The figure on the stage still wears its old clothes, so the new texture has to be found by
    // the path that the tag leads to.
    const auto clothes = UtilFile::Instance().FindFigure(Persona::PathOf(*tag, *app));
    if (clothes) seen.insert(clothes->texture);
  }
  // Standees without a picture give null, which Perform would dereference.
  seen.erase(nullptr);
  return seen;
}

}  // namespace Zeph::Novel
