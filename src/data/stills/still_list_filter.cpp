#include "data/stills/still_list_filter.h"

#include "core/game_manager.h"
#include "data/master_data_pack.h"

namespace Zeph {

void StillListFilter::Set() {
  *this = {};
  storyName = "すべて";
  for (const m_Asset_Ip& title : GameManager::Instance()->master->m_asset_ip)
    conditionAssetIps[title.order_no] = false;
}

}  // namespace Zeph
