#include "partner/secret_story_release.h"

#include <algorithm>
#include <utility>

#include "core/json/utility_json.h"
#include "core/util_string.h"
#include "data/item_data.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

namespace Zeph::Partner {
namespace {

using ItemData::Category;
using nlohmann::json;
using UtilityJson::ChangeIntItem;

constexpr const char* ITEM_USE_API = "item/use";
constexpr const char* STONE_USE_API = "shop/novel/open";

constexpr const char* title = "ルート解放";
constexpr const char* withKey =
    "{0}のルートを解放しますか？\nルートの解放には{1}が必要になります\n\n{1}所持数\n{2} → {3}\n\n"
    "アイテムを使用して解放しますか？";
constexpr const char* withStones =
    "{0}のルートを解放しますか？\nアナザーストーリーキー末所持のため\nベラムストーン{4}個で解放します\n\n{1}"
    "所持数\n"
    "{2} → {3}\n\n{1}を使用して\n解放しますか？";
constexpr const char* tooPoor =
    "ベラムストーンが不足しているため\nルートを解放できません\n\n必要数：{0}個\n所持数：{1}個";

void CloseAll() { DialogManager::Instance()->DismissAll(); }

int Stones() { return ItemData::GetNumber(Category::TotalStone, 0); }

const json& ListIn(const json& answer, const char* name) {
  static const json none = json::array();
  const auto table = answer.find("table");
  if (table == answer.end() || !table->is_object()) return none;
  const auto list = table->find(name);
  return list == table->end() ? none : *list;
}

void TakeAmounts(const json& items) {
  Rows<User_Item>& owned = User().user_item;
  std::vector<User_Item> next = owned.Copy();
  for (const json& row : items) {
    for (User_Item& item : next) {
      if (item.item_id == ChangeIntItem(row.at("item_id"))) item.amount = ChangeIntItem(row.at("amount"));
    }
  }
  owned = std::move(next);
}

}  // namespace

void SecretStoryReleaseController::Initialize(const User_Member& card, NovelType asked,
                                              Novel::StoryStart::Ready ready) {
  const auto release = std::make_shared<SecretStoryReleaseController>(card, std::move(ready));
  if (!release->userMember.master) return;
  if (const auto reason = WhyClosed(release->userMember, asked)) return reason->Show();
  // A route without a story costs nothing, because there is nothing to open.
  if (release->NextStageId() != 0) release->AskForPrice();
}

SecretStoryReleaseController::SecretStoryReleaseController(const User_Member& card, Novel::StoryStart::Ready ready)
    : userMember(card),
      releaseNovelType(OtherRoute(userMember.novelType)),
      item(Model::Member::GetScenarioReleaseItem(card)),
      started(std::move(ready)) {}

int SecretStoryReleaseController::NextStageId() const {
  const auto first = OnRoute(userMember, releaseNovelType).mstStages.At(0);
  return first ? first->stage_id : 0;
}

void SecretStoryReleaseController::AskForPrice() {
  DialogManager* dialogs = DialogManager::Instance();
  if (!HasKey() && Stones() < STONE_USE_AMOUNT) {
    const std::string message = UtilString::Format(tooPoor, STONE_USE_AMOUNT, Stones());
    return dialogs->Show(dialogs->CreateBasicDialog("", message, "いいえ", CloseAll));
  }
  const int held = HasKey() ? item->amount : Stones();
  const int price = HasKey() ? ITEM_USE_AMOUNT : STONE_USE_AMOUNT;
  const std::string name = HasKey() ? ItemData::GetName(Category::ScenarioRelease, item->item_id)
                                    : ItemData::GetName(Category::TotalStone, 0);
  const std::string message =
      UtilString::Format(HasKey() ? withKey : withStones, NovelName(), name, held, held - price, price);
  const auto pay = [release = shared_from_this()] {
    DialogManager::Instance()->Dismiss();
    release->Pay();
  };
  const auto dialog = dialogs->CreateBasicDialog(title, message, "はい", pay, "いいえ", CloseAll);
  if (!HasKey()) dialog->SetSpecificCommercialTransactionButton();
  dialogs->Show(dialog);
}

void SecretStoryReleaseController::Pay() {
  ConnectContainer request(HasKey() ? ITEM_USE_API : STONE_USE_API);
  if (HasKey()) {
    request.argParams["item_id"] = item->item_id;
    request.argParams["amount"] = ITEM_USE_AMOUNT;
    request.argParams["param"] = json{{"user_member_id", userMember.user_member_id}};
  } else {
    request.argParams["user_member_id"] = userMember.user_member_id;
  }
  GameManager::Instance()->AccessRequest(std::move(request), [release = shared_from_this()](const Answer& answer) {
    release->OnReleased(AnswerAs<json>(answer));
  });
}

void SecretStoryReleaseController::OnReleased(const json& answer) {
  GameManager& game = *GameManager::Instance();
  TakeAmounts(ListIn(answer, "user_item"));
  game.ReloadHeader();
  const json& cards = ListIn(answer, "user_member");
  const auto row = std::ranges::find_if(cards, [this](const json& card) {
    return UtilityJson::ChangeUlongItem(card.at("user_member_id")) == userMember.user_member_id;
  });
  if (row == cards.end()) return;
  User_Member next = userMember;
  next.novel_status = ChangeIntItem(row->at("novel_status"));
  next.quest_id = ChangeIntItem(row->at("quest_id"));
  game.userModel->RefreshUserMember(next);
  const auto read = [stageId = NextStageId(), card = Model::Member::GetUserMember(next.user_member_id),
                     ready = started] { Novel::StoryStart::Read(stageId, card, ready); };
  CommonDialog::OkOnly(title, UtilString::Format("{0}のルートが\n解放されました！", NovelName()), read);
}

}  // namespace Zeph::Partner
