#pragma once

#include <string>

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// The player; one row.
class ModelUserStatus : public DAOTable<User_Status> {
 public:
  ModelUserStatus() : DAOTable("user_status") {}

  /// A player who isn't there yet begins: his stories, his tutorial and himself.
  void InitStatus() const;
  /// The tutorial is behind him.
  void SetFinishFlg() const;
  /// What the stories call him. A name that nobody could have typed is refused.
  void UpdateScenarioName(const std::string& newName) const;

 private:
  void CreateDefaultData() const;
};

}  // namespace Zeph
