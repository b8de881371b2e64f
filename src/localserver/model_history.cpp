#include "localserver/model_history.h"

#include <algorithm>

#include "core/config/quest.h"

namespace Zeph {
namespace {

/// Each option is a bit of its own.
int BitOf(int selection) { return 1 << (selection - 1); }

}  // namespace

void ModelHistoryNovel::Set(int novelSelectId, int selection) const {
  const SqlValues values{stageId, novelSelectId, BitOf(selection)};
  if (!Read("WHERE stage_id = ? AND novel_select_id = ? AND selection_bit_flg & ?", values).empty()) return;
  Write("INSERT INTO history_novel (stage_id, novel_select_id, selection_bit_flg) VALUES (?, ?, ?)", values);
}

std::vector<std::vector<int>> ModelHistoryNovel::GetBeforeSelected(const std::vector<int>& novelSelectIds) const {
  const Rows<History_Novel> taken = Read("WHERE stage_id = ?", {stageId});
  if (taken.empty()) return {};
  std::vector<std::vector<int>> options;
  for (const int id : novelSelectIds) {
    const auto question = static_cast<size_t>(GameConfig::Quest::QuestionOf(id));
    options.resize(std::max(options.size(), question));
    for (const History_Novel& row : taken) {
      if (row.novel_select_id != id) continue;
      for (int option = 1; option <= 4; ++option) {
        if (row.selection_bit_flg & BitOf(option)) options.at(question - 1).push_back(option);
      }
    }
  }
  return options;
}

void ModelHistoryQuestMain::Insert(const History_Quest_Main& row) const {
  Write(
      "INSERT INTO history_quest_main "
      "(round, stage_id, novel_select_id, selection, before_likeability, after_likeability) VALUES (?, ?, ?, ?, ?, "
      "?)",
      {row.round, row.stage_id, row.novel_select_id, row.selection, row.before_likeability, row.after_likeability});
}

int ModelHistoryQuestMain::GetSelection(int novelSelectId, int round) const {
  const Rows<History_Quest_Main> made = Read("WHERE novel_select_id = ?", {novelSelectId});
  if (const auto now = made.Find(&History_Quest_Main::round, round)) return now->selection;
  return made.empty() ? 0 : made[made.size() - 1].selection;
}

void ModelHistoryQuestMember::Insert(const History_Quest_Member& row) const {
  Write(
      "INSERT INTO history_quest_member (user_member_id, stage_id, novel_select_id, selection) VALUES (?, ?, ?, ?)",
      {row.user_member_id, row.stage_id, row.novel_select_id, row.selection});
}

int ModelHistoryQuestMember::GetSelection(int novelSelectId) const {
  const Row<History_Quest_Member> first = Read("WHERE novel_select_id = ?", {novelSelectId}).At(0);
  return first ? first->selection : 0;
}

}  // namespace Zeph
