#include "localserver/model_user_still.h"

#include "core/config/tutorial.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/base/log.h"

namespace Zeph {

template <>
ModelUserStillStory::ModelUserStill() : DAOTable("user_still_story") {}
template <>
ModelUserStillMember::ModelUserStill() : DAOTable("user_still_member") {}

template <Record T>
void ModelUserStill<T>::Insert(int stillId) const {
  if (!this->Read("WHERE still_id = ?", {stillId}).empty()) return;
  this->Write("INSERT INTO " + this->tableName + " (still_id) VALUES (?)", {stillId});
  LogInfo("[スチル追加]" + std::to_string(stillId));
}

template <Record T>
void ModelUserStill<T>::InsertOfStage(int stageId) const {
  const MasterDataPack& master = Master();
  for (const m_Still_Novel& gift : master.m_still_novel) {
    if (gift.stage_id != stageId || gift.novel_select_id != 0) continue;
    const Row<m_Still> still = master.m_still.Find(&m_Still::still_id, gift.still_id);
    if (!still || still->search_member_id != GameConfig::Tutorial::STILLS) Insert(gift.still_id);
  }
}

template <Record T>
void ModelUserStill<T>::TutorialStillSave() const {
  for (const m_Still& still : Master().m_still) {
    if (still.search_member_id == GameConfig::Tutorial::STILLS) Insert(still.still_id);
  }
}

template class ModelUserStill<User_Still_Story>;
template class ModelUserStill<User_Still_Member>;

}  // namespace Zeph
