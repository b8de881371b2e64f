/*
 * Starts the reads of a story's backgrounds and figures side by side, binds its sounds, and then
 * waits until the reads have let go of a shared pointer or the time is up. If a fetch is set, it
 * runs to its end before all this.
 */
#include "scenario/stage/resource_load.h"

#include "core/config/game_config.h"
#include "core/util_string.h"
#include "engine/app.h"
#include "game/sound_manager.h"
#include "net/cache/util_file.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel::ResourceLoad {
namespace {

using SoundType = GameConfig::Sound::SoundType;

constexpr double patience = 5;

}  // namespace

void Bind(const StoryResource& sheet) {
  const SoundType type = sheet.category == ResourceCategory::Bgm  ? SoundType::bgm
                         : sheet.category == ResourceCategory::Se ? SoundType::se
                                                                  : SoundType::voice;
  SoundManager::Instance().LoadCueSheetTemp(sheet.storage, type);
}

Routine Load(NovelApp& app) {
  if (fetch) co_await fetch(app);
  // The number in it is unused; what counts is how many own it. With two reads pending, their
  // callbacks and this routine make at least three owners, and one is left when both callbacks are
  // gone.
  const auto all = std::make_shared<int>();  // held by whatever is still coming
  for (const StoryResource& each : app.novelShareDataArgs->resources) {
    if (each.category >= ResourceCategory::Bgm) {
      // With a fetch set, binding the sounds is left to it.
      if (!fetch) Bind(each);
    } else if (each.category == ResourceCategory::BackGround) {
      const std::string path = UtilString::Format(GameConfig::Novel::BACK_GROUND_PATH, app.ipName, each.storage);
      const auto keep = [all](const SpriteRef&) {};
      UtilFile::Instance().LoadCacheSpriteAndroidStart(app, path, keep, UtilFile::Pixels::Later);
    } else if (each.category == ResourceCategory::AssetBundle) {
      const std::string path = GameConfig::GetAssetBundlePersonas(app.ipName, each.storage);
      const auto keep = [all](const std::shared_ptr<const FigureParts>&) {};
      App::Get().routines.Start(app, UtilFile::Instance().LoadFigure(path, keep, UtilFile::Pixels::Later));
    }
  }
  const double end = GameTime() + patience;
  // Takes the pointer by reference: a copy in here would be an owner too, and the count could not
  // fall to 1.
  const auto isRead = [&all, end] { return all.use_count() == 1 || GameTime() > end; };
  co_await Until(isRead);
}

}  // namespace Zeph::Novel::ResourceLoad
