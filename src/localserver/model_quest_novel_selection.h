#pragma once

#include <string>
#include <vector>

#include "data/tables/stories.h"
#include "localserver/model_history.h"
#include "localserver/model_user_quest_main.h"

namespace Zeph {

/// What a stage asks the player, and which way it goes by what he chose earlier.
class ModelQuestNovelSelectionBase {
 public:
  virtual ~ModelQuestNovelSelectionBase() = default;

  /// The options that were ever taken, by choice; see ModelHistoryNovel.
  std::vector<std::vector<int>> GetBeforeSelected() const;
  /// The option that decides where the stage branches; 0 where it doesn't.
  int GetJumpSelected() const { return jumpSelection; }
  /// Whether this way through the stage asks anything.
  bool IsAsked() const { return isAsked; }

  /// Records what was chosen, by the questions' numbers, and what that does. 0, or nothing, is a choice that the
  /// reading passed by.
  void Execute(const std::vector<int>& options) const;

 protected:
  explicit ModelQuestNovelSelectionBase(int stage) : stageId(stage) {}
  void ResolveJump();

  /// An earlier choice; 0 when it was never made.
  virtual int ChosenAt(int novelSelectId) const = 0;
  virtual void Choose(size_t index, int option) const = 0;
  /// The stage was read, and asked nothing.
  virtual void MarkRead() const = 0;
  virtual void GrantStills() const = 0;

  const int stageId;
  std::vector<int> novelSelectIds;

 private:
  int jumpSelection = 0;
  bool isAsked = true;
};

class ModelQuestNovelSelectionMain : public ModelQuestNovelSelectionBase {
 public:
  explicit ModelQuestNovelSelectionMain(int stageId);

 private:
  int ChosenAt(int novelSelectId) const override;
  void Choose(size_t index, int option) const override;
  void MarkRead() const override;
  void GrantStills() const override;

  const Rows<m_Novel_Select_Main> masterData;
  /// Choices change the likeability in the story that is current.
  const ModelUserQuestMain active = ModelUserQuestMain::Active();
  int round = 0;
};

class ModelQuestNovelSelectionMember : public ModelQuestNovelSelectionBase {
 public:
  ModelQuestNovelSelectionMember(int stageId, int userMemberId);

  const Rows<m_Novel_Select_Member>& MasterData() const { return masterData; }

 private:
  int ChosenAt(int novelSelectId) const override;
  void Choose(size_t index, int option) const override;
  void MarkRead() const override;
  void GrantStills() const override;

  const Rows<m_Novel_Select_Member> masterData;
  const int userMemberId;
};

}  // namespace Zeph
