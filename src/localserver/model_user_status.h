#pragma once

#include <string>

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// The player; one row.
class ModelUserStatus : public DAOTable<User_Status> {
 public:
  ModelUserStatus() : DAOTable("user_status") {}

  /// Makes the rows of a new player: his stories, his tutorial and his status. Does nothing when they are there.
  void InitStatus() const;
  /// Notes that the tutorial is finished.
  void SetFinishFlg() const;
  /// Sets the protagonist's name in the stories. A name that couldn't have been typed in the game is refused.
  void UpdateScenarioName(const std::string& newName) const;

 private:
  void CreateDefaultData() const;
};

}  // namespace Zeph
