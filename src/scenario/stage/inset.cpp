/*
 * Brings a framed picture in and out while the room behind it darkens to half. Perform picks the
 * tags meant for this node; Show and Hide both go through FadeTo, which ends older tweens and
 * notes in `darkens` whether this inset needs the dark. Insets can share one backdrop, so Remove
 * asks the others for that flag before it brings back the light. Wire and Awake have to settle the
 * backdrop and `whole` before any tag comes.
 */
#include "scenario/stage/inset.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "net/cache/util_file.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel {
namespace {

const Kind<ItemWindow> itemKind("ItemWindow");
const Kind<CutIn> cutInKind("CutIn");

constexpr float dusk = 0.5f;

}  // namespace

void Inset::Wire(Wires& w) { w(picture, "picture").Optional(backdrop, "backdrop"); }

void Inset::Initialize(NovelApp& novelApp) { app = &novelApp; }

void Inset::Awake() {
  if (!backdrop) backdrop = node->Parent()->Get<Image>();
  whole = picture->node->Get<Group>();
}

/// For fades and shakes of several things NovelApp decides when reading goes on.
void Inset::Perform(const Delivery& tag) {
  const auto isAmong = [&](std::string_view names) {
    return tag->Text(names).find(node->name) != std::string::npos;
  };
  if (tag->Is("fade_in") && isAmong("target")) return Show(tag);
  if (tag->Is("fade_out") && isAmong("target")) return Hide(tag);
  if (tag->Is("shake_on") && isAmong("name")) return app->ShakeOn(*picture->node, tag, false);
  if (!tag->Name.starts_with(kind) || tag->Text("name") != node->name) return;
  // What is left after the kind: "item_window_show" gives "_show".
  const std::string_view deed = std::string_view(tag->Name).substr(kind.size());
  // Returns early because the work begun in Load decides when reading goes on, not the tag's time.
  if (deed == "_load") return Load(tag);
  if (deed == "_show") Show(tag);
  if (deed == "_hide") Hide(tag);
  if (deed == "_remove") Remove();
  deed == "_remove" ? tag.ReadNext() : tag.ReadNextInTime();
}

/// A missing picture shows nothing and doesn't hold up the story.
void Inset::Load(const Delivery& tag) {
  const std::string path = "image/novel/" + std::string(folder) + "/" + tag->Text("storage") + ".png";
  const auto show = [this, load = tag.BeginWork()](const SpriteRef& sprite) {
    picture->SetSprite(sprite);
    picture->SetNativeSize();
  };
  UtilFile::Instance().LoadCacheSpriteAndroidStart(*this, path, show, UtilFile::Pixels::Later);
}

void Inset::Show(const Delivery& tag) {
  // The last child is drawn over its siblings, so the newest inset lies on top.
  node->SetSiblingIndex(static_cast<int>(node->Parent()->Children().size()) - 1);
  // Has to come before MoveX, because it cancels the node's tweens and would take the new slide
  // with them.
  FadeTo(1, tag);
  const Vec3 place = node->Position();
  // A cut-in starts at 300, comes to rest at 0 and leaves towards -300, so it crosses the screen
  // in one direction. With a slide of 0 an item window only fades.
  node->SetPosition({slide, place.y, place.z});
  App::Get().tweens.MoveX(*node, 0, tag.Seconds()).With(Ease::OutQuad);
}

void Inset::Hide(const Delivery& tag) {
  FadeTo(0, tag);
  App::Get().tweens.MoveX(*node, -slide, tag.Seconds()).With(Ease::InQuad);
}

/// Also cuts short what it did before.
void Inset::FadeTo(float alpha, const Delivery& tag) {
  Tweens& tweens = App::Get().tweens;
  tweens.Cancel(*node);
  tweens.Cancel(*whole);
  tweens.Alpha(*whole, alpha, tag.Seconds());
  // Any other type leaves the backdrop as it is, and this inset then doesn't count among those
  // that need the dark.
  const bool isRoomMeant = tag->Int("type", 1) == 1;
  isShown = alpha > 0;
  darkens = isShown && isRoomMeant;
  if (!isRoomMeant) return;
  tweens.Cancel(*backdrop);
  tweens.Alpha(*backdrop, alpha * dusk, tag.Seconds());
}

/// If it was still shown, the dark goes with it, unless something else is held up in that.
void Inset::Remove() {
  const auto isInTheDark = [this](const Inset* each) { return each != this && each->darkens; };
  // After a Hide isShown is false, and the backdrop is left to the tween that is already
  // brightening it.
  if (isShown && std::ranges::none_of(backdrop->node->GetBelow<Inset>(), isInTheDark)) {
    // A tween still running would overwrite the alpha set next.
    App::Get().tweens.Cancel(*backdrop);
    backdrop->SetColor(backdrop->GetColor().WithAlpha(0));
  }
  node->Destroy();
}

}  // namespace Zeph::Novel
