#include "scenario/stage/title_cover.h"

#include <algorithm>
#include <cctype>
#include <string_view>
#include <utility>

#include "core/util_string.h"
#include "engine/app.h"
#include "engine/pictures/texture.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "net/cache/util_file.h"

namespace Zeph::Novel {
namespace {

const Kind<TitleCover> kind("TitleCover");

/// Seconds: a fade, and when each part begins.
constexpr double fading = 1, captionAt = 1, titleAt = 3, restAt = 4, hideAt = 1;
/// Captions from the tenth chapter on are longer, but for the twentieth, which is as large as it is drawn.
constexpr Vec2 longCaption{459, 111.6f};
constexpr int tenth = 10, twentieth = 20;

/// Whether it says "true", in whatever letters.
bool IsTrue(std::string_view word) {
  return std::ranges::equal(word, std::string_view("true"), {},
                            [](unsigned char sign) { return std::tolower(sign); });
}

}  // namespace

void TitleCover::Wire(Wires& w) {
  w(bg, "bg")(chapter, "chapter")(episode, "episode")(story, "story")(title, "title")(fin, "fin");
  w(bgImage, "bg")(chapterText, "chapter")(storyImage, "story");
  w(episodeText, "episodeText")(titleText, "titleText");
}

void TitleCover::Awake() {
  card = &node->GetOrAdd<Group>();  // a damaged card must be able to go, too
  SetShown(0);
}

void TitleCover::SetShown(float alpha) {
  card->SetAlpha(alpha);
  card->blocksTouch = alpha > 0;
}

void TitleCover::Perform(const Delivery& tag) {
  if (!tag->Name.starts_with("title_") || tag->Text("name") != node->name) return;
  if (tag->Is("title_load")) return TitleSetting(tag);
  if (tag->Is("title_show")) return Show(tag);
  if (tag->Is("title_hide")) return Hide(tag);
}

// ---------------------------------------------------------------- its words and pictures

void TitleCover::TitleSetting(const Delivery& tag) {
  const int chapterNumber = tag->Int("chapter"), storyNumber = tag->Int("story");
  episodeText->SetText(tag->Text("episode"));
  titleText->SetText(tag->Text("val"));
  episode->node->SetActive(!tag->Text("episode").empty());
  story->node->SetActive(storyNumber != 0);
  fin->node->SetActive(IsTrue(tag->Text("fin")));
  const std::pair<Ref<Group>, const char*> rows[] = {
      {chapter, "cpos"}, {episode, "epos"}, {story, "spos"}, {title, "tpos"}, {fin, "fpos"}};
  for (const auto& [row, height] : rows) {
    if (tag->Has(height)) row->node->SetPosition({0, tag->Float(height, row->node->Position().y), 0});
  }

  // Reading goes on meanwhile; the picture after a skip has to be whole.
  const auto read = [this, load = tag.IsLive() ? nullptr : tag.BeginWork()](
                        const Ref<Image>& image, const std::string& file, bool isAsLargeAsDrawn = false) {
    const auto show = [image, load, isAsLargeAsDrawn](const SpriteRef& sprite) {
      image->SetSprite(sprite);
      if (isAsLargeAsDrawn) image->SetNativeSize();
      if (sprite) Texture::ReadAhead(sprite->texture);
    };
    UtilFile::Instance().LoadCacheSpriteAndroidStart(*this, "image/novel/cover/" + file, show,
                                                     UtilFile::Pixels::Later);
  };
  read(bgImage, "story_bg_" + tag->Text("storage") + ".jpg");
  if (chapterNumber >= tenth) chapterText->node->SetSize(longCaption);
  read(chapterText, UtilString::Format("chapter_text_{0:D3}.png", chapterNumber), chapterNumber == twentieth);
  if (storyNumber != 0) read(storyImage, UtilString::Format("story_text_{0:D3}.png", storyNumber));
  tag.ReadNext();
}

// ---------------------------------------------------------------- its entrance and its exit

/// The last card of a story shows all its words at once, and its seal by itself.
void TitleCover::Show(const Delivery& tag) {
  const bool isLast = IsTrue(tag->Text("last"));
  Tweens& tweens = App::Get().tweens;
  tweens.FinishBelow(*node);
  SetShown(1);
  const std::pair<Ref<Group>, double> parts[] = {{bg, 0},
                                                 {chapter, isLast ? titleAt : captionAt},
                                                 {title, titleAt},
                                                 {episode, isLast ? titleAt : restAt},
                                                 {story, isLast ? titleAt : restAt},
                                                 {fin, restAt}};
  for (const auto& [part, start] : parts) {
    part->SetAlpha(0);
    tweens.Alpha(*part, 1, fading).After(start);
  }
  const auto end = [this, show = tag.IsLive() ? tag.BeginWork() : nullptr]() mutable {
    // The card hides the menu, which comes back with the message window.
    if (Node* menu = node->GetScene()->Root().FindBelow("MenuButton")) menu->SetActive(false);
    show = nullptr;
  };
  tweens.Wait(*this, restAt + fading).OnEnd(end);
}

/// The last card stays, since the story ends with it, and can be shown again.
void TitleCover::Hide(const Delivery& tag) {
  const bool isLast = IsTrue(tag->Text("last"));
  const auto end = [this, isLast, hide = tag.IsLive() ? tag.BeginWork() : nullptr]() mutable {
    hide = nullptr;
    isLast ? SetShown(0) : node->Destroy();
  };
  App::Get().tweens.FinishBelow(*node);
  App::Get().tweens.Alpha(*card, 0, fading).After(hideAt).OnEnd(end);
}

}  // namespace Zeph::Novel
