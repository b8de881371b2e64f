#pragma once

#include <any>
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

namespace Zeph {

struct m_Member {
  int member_id = 0;
};
struct m_Main_Member {
  int main_member_id = 0;
  std::string name;
};
struct m_Quest_Main {
  int quest_id = 0;
  int main_member_id = 0;
  int chapter_id = 0;
  int episode_id = 0;
};
struct m_User_Exp {
  int rank = 0;
  uint64_t exp = 0;
};

/// The master tables. Those that this edition doesn't load read as empty.
class MasterDataPack {
 public:
  std::vector<m_Member> m_member;
  std::vector<m_Main_Member> m_main_member;
  std::vector<m_Quest_Main> m_quest_main;
  std::vector<m_User_Exp> m_user_exp;
  std::vector<std::string> m_asset_download_tips;

  /// Succeeds at once, with no answer.
  void GetMasterData(const std::function<void(std::any)>& success, const Action& failure) const;
  Routine LoadLocalMasterAndroid();
};

}  // namespace Zeph
