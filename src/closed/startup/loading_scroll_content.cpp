/*
 * Fills one page of a carousel with its pictures and texts. Each setter goes straight to its
 * widget, so the references that Wire binds must be in place before a setter is called. When the
 * page is destroyed it tells its listeners first, then drops the sprite dictionary and asks the
 * manager to free memory.
 */
#include "closed/startup/loading_scroll_content.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/app_root_manager.h"
#include "net/cache/util_file.h"

namespace Zeph::System {
namespace {

const Kind<LoadingScrollContent> kind("LoadingScrollContent");

}  // namespace

void LoadingScrollContent::Wire(Wires& w) {
  w(image, "image")(logo, "logo")(charaName, "charaName")(descriptionText, "descriptionText")(nameText, "nameText");
}

void LoadingScrollContent::SetCharaImage(SpriteRef sprite) { image->SetSprite(std::move(sprite)); }

void LoadingScrollContent::SetLogo(SpriteRef sprite) { logo->SetSprite(std::move(sprite)); }

void LoadingScrollContent::SetCharaName(SpriteRef sprite) {
  charaName->SetSprite(std::move(sprite));
  // The size comes from the picture itself, so this has to follow SetSprite.
  charaName->SetNativeSize();
}

void LoadingScrollContent::SetDescriptionText(const std::string& text) { descriptionText->SetText(text); }

void LoadingScrollContent::SetNameText(const std::string& text) { nameText->SetText(text); }

/// Its pictures were only for the wait.
void LoadingScrollContent::OnDestroy() {
  // Listeners are told whether or not there is still a manager; only the cleaning up below depends
  // on one.
  OnDestroyAction.Emit();
  auto* manager = AppRootManager::Instance();
  if (!manager) return;
  UtilFile::Instance().DeleteSpriteDictionary();
  manager->MemoryUnloadUnusedAssets();
  manager->MemoryGCCollect();
}

}  // namespace Zeph::System
