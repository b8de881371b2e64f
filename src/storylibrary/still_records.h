#pragma once

#include <any>
#include <optional>
#include <string>
#include <vector>

#include "core/config/tutorial.h"
#include "data/records/rows.h"
#include "data/stills/still_list_filter.h"
#include "data/stills/user_still_list_model.h"
#include "data/tables/stories.h"

/// What the pages of the album hand to each other.
namespace Zeph::Partner {

/// The parts of the album, numbered as in m_still.
enum class STILL_CATEGORY { PARTNER = 1, STORY = 2, EVENT = 3 };

/// The prologues' stills have this as their search_member_id, and this name above them.
inline constexpr int TUTORIAL_MEMBER_ID = GameConfig::Tutorial::STILLS;
inline constexpr const char* TEXT_NAME_TUTORIAL = "序章";

/// The list of what the player has found of a part.
Model::UserStillListModel::StillUrlType ListOf(STILL_CATEGORY category);

/// A still, and whether the player has found it.
struct StillData {
  bool isRelease = false;
  Row<m_Still> mStill;
};

/// What the page "StillList" is opened with. Without a filter it shows everything.
struct StillListSceneArgs {
  STILL_CATEGORY category{};
  std::optional<StillListFilter> filter;
  int page = 0;
  /// Everything counts as found.
  bool debugFlg = false;
};

/// What the page "StillDetail" is opened with.
struct StillDetailSceneArgs {
  StillData stillData;
  STILL_CATEGORY category{};
  /// Handed to the page before when the player goes back.
  std::any returnData;
};

/// The stills of a category that are out by now and pass the filter, in the order of the album.
std::vector<StillData> FindStills(STILL_CATEGORY category, const StillListFilter& filter);

}  // namespace Zeph::Partner
