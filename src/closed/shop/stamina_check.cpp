/*
 * Compares the need of a quest with the player's stamina, and offers a cure when it falls short.
 * CheckStamina opens one dialog at most and returns true whatever the answer; the request for a
 * cure is sent from the dialog's action. Stones are confirmed a second time, with values read
 * anew.
 */
#include "closed/shop/stamina_check.h"

#include "closed/shop/purchase.h"
#include "closed/shop/shop_cure_modals.h"
#include "core/util_string.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "ui/dialogs/common_dialog.h"

namespace Zeph::Quest {
namespace {

using ItemData::Category;
using Shop::stonesAtOnce;

constexpr const char* shortage = "体力が不足しているため\nクエストを開始できません";

/// The player's strength, and the most that his rank may have; 0 when nobody knows.
struct Stamina {
  int hp = 0, most = 0;
};

Stamina Now() {
  const GameManager& game = *GameManager::Instance();
  const auto status = game.userInfo->UserStatus();
  // Without a status both are 0; an unknown rank keeps hp and leaves only the maximum at 0.
  if (!status) return {};
  const auto rank = game.master->m_user_exp.Find(&m_User_Exp::rank, status->rank);
  return {status->hp, rank ? rank->hp : 0};
}

void DrinkTea() {
  ConnectContainer request("item/use");
  request.argParams["item_id"] = static_cast<int>(ItemData::HERB);
  request.argParams["amount"] = 1;
  request.argParams["param"] = nlohmann::json::object();
  Shop::Send(std::move(request));
}

void ConfirmStones() {
  const auto [hp, most] = Now();
  // The maximum comes on top of what is left: 20 of 50 reads 20 → 70.
  const std::string question =
      UtilString::Format("{0}{1}{2}を使用して\n体力を回復します。\n体力：{3} → {4}\nよろしいですか？",
                         ItemData::GetName(Category::TotalStone, 0), stonesAtOnce,
                         ItemData::GetUnit(Category::TotalStone, 0), hp, hp + most);
  CommonDialog::ConfirmDialog("使用確認", question, [hp = hp, most = most] {
    hp < most ? Shop::Send(ConnectContainer("shop/cure"))
              : CommonDialog::OkOnly("", "体力が最大のため回復できません");
  });
}

}  // namespace

bool CheckStamina(int needStamina) {
  const auto [hp, most] = Now();
  // A need above the rank's maximum, such as 60 with 50, is told before hp is looked at. An
  // unknown maximum skips this test.
  if (0 < most && most < needStamina) {
    CommonDialog::QuestMaxStaminaOverModal({});
  } else if (hp >= needStamina) {
    return false;
  } else if (most == 0) {
    // Without a maximum no cure is offered, whatever the player holds.
    CommonDialog::OkOnly("", shortage);
  } else if (ItemData::GetNumber(Category::StaminaItem, ItemData::HERB) > 0) {
    CommonDialog::ShopStaminaCureModal(Category::StaminaItem, ItemData::HERB, DrinkTea);
  } else if (ItemData::GetNumber(Category::TotalStone, 0) >= stonesAtOnce) {
    CommonDialog::ShopStaminaCureModal(Category::TotalStone, ItemData::NONE, ConfirmStones);
  } else {
    CommonDialog::OkOnly("", shortage);
  }
  return true;
}

}  // namespace Zeph::Quest
