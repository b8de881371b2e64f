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

/// The player's tables as the last answers told them. Nothing is written from here: the databases keep the player.
class UserDataPack : public UserTables {
 public:
  UserDataPack();
  ~UserDataPack();

  /// The player's data have come, and whoever asked for them knows it.
  bool isInitialized = false;

  /// Takes the tables of {"user_item": [...], ...} in place of all; one that isn't there is empty. What can't be
  /// read throws and changes nothing.
  void FromJson(std::string_view text);
  /// Takes over what an answer tells of items, of stories between partners and of the player himself: each row in
  /// the place of its old one. All else stays.
  void Merge(const nlohmann::json& answer);
  /// {"table": {...}}, as answers carry them.
  nlohmann::json ToJson() const;

  /// Asks for the player's data. Who hears that they were missed tells the player.
  void GetUserData(Action success, Action missed, Access::LoaderType loaderType = Access::LoaderType::NORMAL);

  /// What the partners' pages share; none before isInitialized.
  Model::Member* Member();
  /// The next to ask gets a new one.
  void MemberReset();

 private:
  std::unique_ptr<Model::Member> member;
};

/// The main story that the player is in, or none.
Row<User_Quest_Main> GetActiveUserQuest(const UserDataPack& user);
/// Where it stands: at its beginning when nothing of this round was read yet, or when that quest is gone.
Row<m_Quest_Main> GetActiveQuest(const UserDataPack& user, const MasterDataPack& master);

}  // namespace Zeph
