#include "data/stills/still_list_filter.h"

#include "core/game_manager.h"
#include "data/master_data_pack.h"

namespace Zeph {
namespace {

/// By himself, or by the row of the kana table in which he stands.
template <class T, class Id>
bool HasName(const Rows<T>& names, Id id, int own, StillListFilter::REFINE_NAME row, int chosen) {
  if (row == StillListFilter::REFINE_NAME::NONE) return true;
  if (chosen != 0) return own == chosen;
  const auto name = names.Find(id, own);
  return name && name->search_id == static_cast<int>(row);
}

}  // namespace

void StillListFilter::Set() {
  *this = {};
  Clear();
  storyName = "すべて";
}

bool StillListFilter::PassesCard(const m_Member& card) const {
  const MasterDataPack& master = *GameManager::Instance()->master;
  if (partnerNameId != REFINE_NAME::NONE && card.member_category != 1) return false;
  return HasColourAndStars(card) && HasTitle(TitleOrderOf(card)) &&
         HasName(master.m_asset_cv, &m_Asset_Cv::cv_id, card.cv_id, actorNameId, cvId) &&
         HasName(master.m_asset_chara, &m_Asset_Chara::chara_id, card.chara_id, partnerNameId, charaId);
}

}  // namespace Zeph
