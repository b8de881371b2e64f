#include "data/partners/unit_list_filter.h"

#include "core/game_manager.h"
#include "data/master_data_pack.h"

namespace Zeph {

void UnitListFilter::Set(ORDER_TYPE type, ORDER_DIRECTION direction) {
  *this = {.orderType = type, .orderDirection = direction, .conditionAssetIps = {}, .pageName = pageName};
  for (const m_Asset_Ip& title : GameManager::Instance()->master->m_asset_ip)
    conditionAssetIps[title.order_no] = false;
}

}  // namespace Zeph
