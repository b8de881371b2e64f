#pragma once

#include <string>
#include <vector>

#include "data/records/rows.h"

namespace Zeph {
struct User_Member;
}

/// The developers' list of all stories, as the master tables have them.
namespace Zeph::Novel {

/// What is known of a scenario.
struct ListOneData {
  std::string name;
  int novel_id = 0, stage_id = 0, quest_id = 0, quest_category = 0;
};

/// A row, and what it starts.
struct NovelListData {
  std::string title;
  int stage_id = 0;
  /// The player's card that the title names.
  Row<User_Member> user_member{};
};

/// Which stories are listed; 0 is all.
struct NovelListFilter {
  int activeCategoryID = 0;  // a GameConfig::Quest::Category
  int activeCategorySubID = 0;
  int activeCategorySubCharaID = 0;
};

/// By scenario: one that several stages have is there as often.
std::vector<int> FindNovelIds(const NovelListFilter& filter);
ListOneData GetData(int novelId);
/// What is of no kind that one reads has no row.
std::vector<NovelListData> MakeRows(const std::vector<int>& novelIds);

}  // namespace Zeph::Novel
