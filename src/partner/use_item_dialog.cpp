#include "partner/use_item_dialog.h"

#include <algorithm>

#include "core/util_string.h"
#include "data/item_data.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/scene/template.h"
#include "engine/store/json.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph::Partner {
namespace {

using GameConfig::Member::INCREASE_1_STONE;
using GameConfig::Member::MEMBER_LIMIT_COUNT_MAX;

const Kind<UseItemDialog> kind("UseItemDialog");

constexpr int stonesAtOnce = 3;

constexpr const char* API_SHOP_EXTEND = "shop/extend";
constexpr const char* MESSAGE_STONE_VALUE = "{0} → {1}";
constexpr const char* MESSAGE_PARTNER_VALUE = "{0} → <color=#ff3f5a>{1}</color>";

int Stones() { return ItemData::GetNumber(ItemData::Category::TotalStone, 0); }

}  // namespace

Ref<UseItemDialog> UseItemDialog::Create() {
  return DialogManager::Instance()->CreateCustomDialog<UseItemDialog>("Dialog/Partner/UseItemDialog");
}

int UseItemDialog::PlacesFor(int stones) { return stones / stonesAtOnce * INCREASE_1_STONE; }

int UseItemDialog::ConsumeCount() const { return GetExchangeCount() * stonesAtOnce; }

void UseItemDialog::Awake() {
  BaseUseItemModal::Awake();
  SetMessageUp(UtilString::Format("ベラムストーンを{0}個使用すると\n所持枠を５増加できます\nいくつ使いますか？",
                                  stonesAtOnce));
  // The last step may bring less than five.
  const int room = MEMBER_LIMIT_COUNT_MAX - Model::Member::LimitCount();
  const int steps = (room + INCREASE_1_STONE - 1) / INCREASE_1_STONE;
  Initialize(Stones(), std::min(steps, Stones() / stonesAtOnce), stonesAtOnce);
}

void UseItemDialog::UpDateData() {
  BaseUseItemModal::UpDateData();
  const int stones = ConsumeCount(), held = Stones(), limit = Model::Member::LimitCount();
  const int places = std::clamp(MEMBER_LIMIT_COUNT_MAX - limit, 0, PlacesFor(stones));
  txtCount->SetText(std::to_string(stones));
  SetMessageDown(0, UtilString::Format(MESSAGE_STONE_VALUE, held, std::max(held - stones, 0)));
  SetMessageDown(1, UtilString::Format(MESSAGE_PARTNER_VALUE, limit, limit + places));
  User().Member()->ConsumeStone(GetExchangeCount(), stones, places, limit + places);
}

/// This edition has no answer to the request, and spends no stone.
void UseItemDialog::MemberLimitUpApi() {
  ConnectContainer request(API_SHOP_EXTEND);
  request.argParams["num"] = User().Member()->reservedConsumeCount;
  GameManager::Instance()->AccessRequest(std::move(request));
}

}  // namespace Zeph::Partner
