#pragma once

#include <string>

#include "core/settings/util_player_prefs.h"
#include "net/cache/util_file.h"

/// The point at which a story goes on.
namespace Zeph::NovelSave {

/// Choices aren't saved yet: neither argument has an effect.
inline void DeleteData(bool /*selectionReset*/, const std::string& /*stageId*/) {
  for (const char* key : {"NovelData", "NovelStageID", "HistoryCount"}) UtilPlayerPrefs::DeleteKey(key);
  UtilFile::DeleteCacheFile("NovelData", true);
}

}  // namespace Zeph::NovelSave
