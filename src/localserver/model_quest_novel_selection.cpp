#include "localserver/model_quest_novel_selection.h"

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "localserver/model_user_member.h"
#include "localserver/model_user_still.h"

namespace Zeph {
namespace {

template <class T>
Rows<T> OfStage(const Rows<T>& rows, int stageId) {
  return rows.Where([&](const T& row) { return row.stage_id == stageId; });
}

template <class T>
std::vector<int> ChoicesOf(const Rows<T>& rows) {
  std::vector<int> ids;
  for (const T& row : rows) ids.push_back(row.novel_select_id);
  return ids;
}

struct MainOption {
  int m_Novel_Select_Main::* likeability;
  int m_Novel_Select_Main::* happyKey;
};
using Main = m_Novel_Select_Main;
constexpr MainOption mainOptions[] = {{&Main::likeability_num_1, &Main::happy_key_1},
                                      {&Main::likeability_num_2, &Main::happy_key_2},
                                      {&Main::likeability_num_3, &Main::happy_key_3},
                                      {&Main::likeability_num_4, &Main::happy_key_4}};

struct MemberOption {
  std::string m_Novel_Select_Member::* category;
  int m_Novel_Select_Member::* points;
};
using Member = m_Novel_Select_Member;
constexpr MemberOption memberOptions[] = {{&Member::param_category_1, &Member::param_1},
                                          {&Member::param_category_2, &Member::param_2},
                                          {&Member::param_category_3, &Member::param_3},
                                          {&Member::param_category_4, &Member::param_4}};

constexpr int OPTION_COUNT = 4;

}  // namespace

std::vector<std::vector<int>> ModelQuestNovelSelectionBase::GetBeforeSelected() const {
  return ModelHistoryNovel(stageId).GetBeforeSelected(novelSelectIds);
}

/// A choice that was never made counts as its first option. Where no jump leads on from what was chosen, the stage
/// goes straight through, without its choices.
void ModelQuestNovelSelectionBase::ResolveJump() {
  const Rows<m_Novel_Jump> jumps = OfStage(Master().m_novel_jump, stageId);
  bool isAnyMade = jumps.empty();
  for (const m_Novel_Jump& jump : jumps) {
    const int chosen = ChosenAt(jump.novel_select_id);
    isAnyMade = isAnyMade || chosen != 0;
    jumpSelection = chosen == 0 ? 1 : chosen;
    isAsked = isAsked && jumps.Find(&m_Novel_Jump::selection, jumpSelection);
  }
  if (!isAnyMade) DAOBase::ShowError("分岐に必要な過去の選択肢を選んでいません");
}

void ModelQuestNovelSelectionBase::Execute(const std::vector<int>& options) const {
  if (!isAsked || novelSelectIds.empty()) MarkRead();
  for (size_t i = 0; isAsked && i < novelSelectIds.size(); ++i) {
    const size_t place = static_cast<size_t>(GameConfig::Quest::QuestionOf(novelSelectIds[i])) - 1;
    const int option = place < options.size() ? options[place] : 0;
    if (option < 1 || option > OPTION_COUNT) continue;
    ModelHistoryNovel(stageId).Set(novelSelectIds[i], option);
    Choose(i, option);
  }
  GrantStills();
}

// ---------------------------------------------------------------- main stories

ModelQuestNovelSelectionMain::ModelQuestNovelSelectionMain(int stage)
    : ModelQuestNovelSelectionBase(stage), masterData(OfStage(Master().m_novel_select_main, stage)) {
  novelSelectIds = ChoicesOf(masterData);
  round = active.GetRound();
  ResolveJump();
}

int ModelQuestNovelSelectionMain::ChosenAt(int novelSelectId) const {
  return ModelHistoryQuestMain().GetSelection(novelSelectId, round);
}

void ModelQuestNovelSelectionMain::Choose(size_t index, int option) const {
  const auto likeability = [this] {
    const Row<User_Quest_Main> way = active.GetRow();
    return way ? way->likeability : 0;
  };
  const m_Novel_Select_Main& choice = masterData[index];
  const MainOption& chosen = mainOptions[option - 1];
  const int before = likeability();
  active.SetHappyKey(choice.*chosen.happyKey);
  active.AddLikeability(choice.*chosen.likeability);
  ModelHistoryQuestMain().Insert({.round = round,
                                  .stage_id = stageId,
                                  .novel_select_id = choice.novel_select_id,
                                  .selection = option,
                                  .before_likeability = before,
                                  .after_likeability = likeability()});
}

void ModelQuestNovelSelectionMain::MarkRead() const {
  ModelHistoryQuestMain().Insert({.round = round, .stage_id = stageId});
}

void ModelQuestNovelSelectionMain::GrantStills() const { ModelUserStillStory().InsertOfStage(stageId); }

// ---------------------------------------------------------------- partners' own stories

ModelQuestNovelSelectionMember::ModelQuestNovelSelectionMember(int stage, int partner)
    : ModelQuestNovelSelectionBase(stage),
      masterData(OfStage(Master().m_novel_select_member, stage)),
      userMemberId(partner) {
  novelSelectIds = ChoicesOf(masterData);
  ResolveJump();
}

int ModelQuestNovelSelectionMember::ChosenAt(int novelSelectId) const {
  return ModelHistoryQuestMember().GetSelection(novelSelectId);
}

void ModelQuestNovelSelectionMember::Choose(size_t index, int option) const {
  const m_Novel_Select_Member& choice = masterData[index];
  const MemberOption& chosen = memberOptions[option - 1];
  ModelUserMember().AddSubAttr(userMemberId, choice.*chosen.category, choice.*chosen.points);
  ModelHistoryQuestMember().Insert({.user_member_id = userMemberId,
                                    .stage_id = stageId,
                                    .novel_select_id = choice.novel_select_id,
                                    .selection = option});
}

void ModelQuestNovelSelectionMember::MarkRead() const {
  ModelHistoryQuestMember().Insert({.user_member_id = userMemberId, .stage_id = stageId});
}

void ModelQuestNovelSelectionMember::GrantStills() const { ModelUserStillMember().InsertOfStage(stageId); }

}  // namespace Zeph
