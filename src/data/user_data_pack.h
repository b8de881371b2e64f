#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string_view>

#include "core/engine.h"
#include "data/tables/user_tables.h"
#include "net/access.h"

namespace Zeph {

class MasterDataPack;
struct m_Quest_Main;

namespace Model {
class Member;
}

/// The player's tables as the last answers told them. Changes here aren't stored: only the databases keep them.
class UserDataPack : public UserTables {
 public:
  UserDataPack();
  ~UserDataPack();

  /// The player's data have come, and the callback of GetUserData has run.
  bool isInitialized = false;

  /// Replaces all tables by those of {"user_item": [...], ...}; a missing one becomes empty. Throws, and changes
  /// nothing, when they can't be read.
  void FromJson(std::string_view text);
  /// Updates items, stories between partners and the player's status from an answer, row by row. All else stays.
  void Merge(const nlohmann::json& answer);
  /// {"table": {...}}, as answers carry them.
  nlohmann::json ToJson() const;

  /// Asks for the player's data. `missed` runs when they don't come, and has to tell the player.
  void GetUserData(Action success, Action missed, Access::LoaderType loaderType = Access::LoaderType::NORMAL);

  /// The data that the partners' pages share; none before isInitialized.
  Model::Member* Member();
  /// Discards it; the next call of Member makes a new one.
  void MemberReset();

 private:
  std::unique_ptr<Model::Member> member;
};

/// The main story that the player is in, or none.
Row<User_Quest_Main> GetActiveUserQuest(const UserDataPack& user);
/// Where it stands: at its beginning when nothing of this round was read yet. None when this package lacks that
/// quest.
Row<m_Quest_Main> GetNextQuest(const UserDataPack& user, const MasterDataPack& master);

}  // namespace Zeph
