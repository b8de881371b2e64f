/*
 * Shows one place or still of a story and carries out the tags that call it by its node's name.
 * The picture hangs on a child node made in Awake, so that it can be sized and raised apart from
 * the node that the tags move. Load fetches the picture and holds the story until it has come;
 * FadeIn and Move then set `place` and leave the motion to Standee.
 */
#include "scenario/stage/background.h"

#include "core/config/novel.h"
#include "core/util_string.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "net/cache/util_file.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel {
namespace {

constexpr float screenWidth = 640;

}  // namespace

// ---------------------------------------------------------------- its picture

void Backdrop::Show(SpriteRef next) {
  // Without a picture the node keeps its former size, and Draw paints nothing.
  if (next) node->SetSize(next->body);
  Change(sprite, std::move(next));
}

void Backdrop::Draw(Brush& brush) {
  if (!sprite) return;
  const Box rect = node->GetRect();
  const float width = rect.Width(), height = rect.Height();
  for (const int row : {-1, 0, 1}) {
    for (const int column : {-1, 0, 1}) {
      const float x = rect.left + width * static_cast<float>(column);
      const float y = rect.bottom + height * static_cast<float>(row);
      // Outer tiles swap their texture edges, so neighbours meet at the same pixels: the middle
      // tile ends at u = 1 on the right, and the tile beside it begins at u = 1 and runs back to
      // 0.
      const Box uv{column ? 1.f : 0.f, row ? 1.f : 0.f, column ? 0.f : 1.f, row ? 0.f : 1.f};
      brush.Picture(*sprite->texture, {x, y, x + width, y + height}, uv);
    }
  }
}

// ---------------------------------------------------------------- its tags

void Background::Awake() {
  backdrop = &node->AddChild("Picture").Add<Backdrop>();
  SetPicture(*backdrop);
}

/// Tags for several things can name it at any place of their list.
bool Background::IsMeant(const Tag& tag) const {
  if (tag.Is("fade_in") || tag.Is("fade_out")) return tag.Text("target").find(node->name) != std::string::npos;
  if (tag.Is("shake_on")) return tag.Text("name").find(node->name) != std::string::npos;
  const bool isOurs =
      tag.Name.starts_with("bg_") || tag.Name.starts_with("still_") || tag.Name.starts_with("title_");
  return isOurs && tag.Text("name") == node->name;
}

std::shared_ptr<Texture> Background::GetTexture() const {
  return backdrop->GetSprite() ? backdrop->GetSprite()->texture : nullptr;
}

float Background::Growth() const { return backdrop->node->Size().y / 2 / unit; }

void Background::Act(const Delivery& tag) {
  const std::string_view name = tag->Name;
  // Leaves "_load" of both "bg_load" and "still_load", so that all prefixes share the branches
  // below. A name without an underscore would make substr throw; those that IsMeant accepts have
  // one.
  const std::string_view what = name.substr(name.find('_'));
  if (what == "_load" && !name.starts_with("title_")) return Load(tag);
  if (what == "_show") {
    FadeIn(tag);
    tag.ReadNextInTime();
  }
  if (what == "_move") return Move(tag);
  if (what == "_hide") {
    Hide(tag.Seconds());
    tag.ReadNextInTime();
  }
  if (what == "_remove") {
    node->Destroy();
    tag.ReadNext();
  }
}

/// A missing picture shows nothing and doesn't hold up the story.
void Background::Load(const Delivery& tag) {
  const std::string& storage = tag->Text("storage");
  const bool isStill = tag->Is("still_load");
  path = isStill ? "image/still/" + storage + "/" + tag->Text("type", "1") + ".jpg"
                 : UtilString::Format(GameConfig::Novel::BACK_GROUND_PATH, app->ipName, storage);
  const auto show = [this, isStill, asked = path, load = tag.BeginWork()](const SpriteRef& sprite) {
    // If another picture was asked for meanwhile, this one comes too late and mustn't replace it.
    // The captured `load` keeps the story waiting as long as the callback lives.
    if (asked != path) return;
    backdrop->Show(sprite);
    // Upright stills have more pixels than the screen needs, because the album can zoom in on them.
    if (isStill && sprite && sprite->body.x < sprite->body.y) {
      // Fits the width and keeps the proportions: 1280 x 1920 is multiplied by 640 / 1280 = 0.5
      // and becomes 640 x 960.
      backdrop->node->SetSize(sprite->body * (screenWidth / sprite->body.x));
    }
    // Raises the picture by half its height, so that its lower edge lies on the node. This has to
    // follow the resizing above, and Growth counts on it.
    backdrop->node->SetPosition({0, backdrop->node->Size().y / 2, 0});
    Stand();
  };
  UtilFile::Instance().LoadCacheSpriteAndroidStart(*this, path, show, UtilFile::Pixels::Later);
}

/// Stands where this tag says, wherever it was before.
void Background::FadeIn(const Delivery& tag) {
  place = {tag->Float("x"), tag->Float("y")};
  node->GetOrAdd<Layer>().Set("", tag->Int("z"));  // among places; people stand before them all
  scale = tag->Float("scale", 1);
  Appear(tag.Seconds());
}

void Background::Move(const Delivery& tag) {
  // Taken before `place` changes, because the motion starts from here. Without a y the tag keeps
  // the present height.
  const Vec2 before = Here();
  place = {tag->Float("x"), tag->Float("y", place.y)};
  ComeFrom(before, tag.Seconds());
  tag.ReadNextInTime();
}

}  // namespace Zeph::Novel
