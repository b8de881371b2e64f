#pragma once

#include <nlohmann/json_fwd.hpp>

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

struct m_Tutorial;

/// How far the player is in the tutorial; one row.
class ModelUserTutorial : public DAOTable<User_Tutorial> {
 public:
  ModelUserTutorial() : DAOTable("user_tutorial") {}

  /// Makes the row if it is missing.
  void Begin() const;
  void UpdateRow(int tutorialId) const { Write("UPDATE user_tutorial SET tutorial_id = ?", {tutorialId}); }
  void SetInputUserNameFlg() const { Write("UPDATE user_tutorial SET input_user_name_flg = 1", {}); }
  void SetSelectMainMemberId(int id) const { Write("UPDATE user_tutorial SET select_main_member_id = ?", {id}); }
  void SetFinishDate(const std::string& date) const { Write("UPDATE user_tutorial SET finish_date = ?", {date}); }
};

/// The tutorial's steps, and what the player brings with them: his name, his first partner, and at the end the
/// tutorial's pictures.
class ModelTutorial {
 public:
  ModelTutorial();

  int GetCurrentTutorialId() const;
  /// -1 after the last step, 0 where nothing follows.
  int GetNextTutorialId() const;
  /// Everything that a step may need is there already.
  static int GetNextDlPoint() { return 0xFFFF; }

  /// Saves a step, which may also be an earlier one.
  void CreateSaveData(const nlohmann::json& args) const;

 private:
  void UpdateUserData(const nlohmann::json& args, const m_Tutorial& step) const;
  void CreateEndData() const;

  ModelUserTutorial modelUserTutorial;
  Row<User_Tutorial> userTutorial;
};

}  // namespace Zeph
