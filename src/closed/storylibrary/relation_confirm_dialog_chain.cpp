/*
 * Asks the player to confirm a payment for an episode, sends the request and reports an Outcome.
 * ShowDialog picks keys or stones; OfferKeys and OfferStones each prepare a request and a message
 * for Ask, and agreeing leads to Pay. A player who agrees to stones but holds none gets the shop
 * question instead. The callback is copied into each step, because the answers arrive after
 * ShowDialog has returned.
 */
#include "closed/storylibrary/relation_confirm_dialog_chain.h"

#include <utility>

#include "closed/shop/purchase.h"
#include "closed/storylibrary/book_key.h"
#include "closed/storylibrary/relation_data.h"
#include "core/message_config.h"
#include "core/util_string.h"
#include "data/item_data.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/store/json.h"
#include "engine/widgets/label.h"
#include "net/connect_container.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Quest::RelationConfirmDialogChain {
namespace {

using ItemData::Category;

constexpr const char* title = "{0}使用確認";
constexpr const char* withKeys = "ストーリーを解放しますか？\n\n\n\n{0}所持数：\n{1} → {2}";
constexpr const char* withStones =
    "{0}が不足しています\n代わりに{1}を使用してストーリーを解放しますか？\n\n\n\n\n{1}所持数：\n{2} → {3}";
// Feeds only the preview in the message, where 10 stones would read "10 → 7"; the request carries
// no price.
constexpr int stonePrice = 3;
/// Where the picture of keys or stones stands between the lines, from the middle of the message.
constexpr float besideKeys = 23, besideStones = -23;

// The dialogs are closed before the caller hears the outcome, so whatever he opens in response
// isn't dismissed along with them.
void End(const Ended& ended, Outcome outcome) {
  DialogManager::Instance()->DismissAll();
  Run(ended, outcome);
}

// Agreeing runs pay, which has to see to the outcome itself; refusing ends the chain as Declined.
void Ask(Category item, int id, const std::string& message, float picturePlace, Action pay, const Ended& ended) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog =
      dialogs->CreateBasicDialog(UtilString::Format(title, ItemData::GetName(item, id)), message, "はい",
                                 std::move(pay), "いいえ", [ended] { End(ended, Outcome::Declined); });
  if (!dialog) return;
  if (item == Category::TotalStone) dialog->SetSpecificCommercialTransactionButton();
  // The picture is an extra: if it can't be made, the question is still shown without it.
  if (const Ref picture = App::Get().templates.Instantiate("quest/ItemDisplay", dialog->Msg->node)) {
    picture->SetAnchoredPosition({0, picturePlace});
    PartOf<RowPicture>(*picture).Show(ItemData::GetSpritePath(item, id));
  }
  dialogs->Show(dialog);
}

// Closes the question first and then sends; the outcome is reported only from the two callbacks of
// Send.
void Pay(ConnectContainer request, const Ended& ended) {
  DialogManager::Instance()->DismissAll();
  Shop::Send(
      std::move(request), [ended] { Run(ended, Outcome::Released); }, [ended] { Run(ended, Outcome::Failed); });
}

// Expects enough keys, which ShowDialog has checked, so the preview can't fall below zero: 5 keys
// and a price of 3 read "5 → 2".
void OfferKeys(const BookKey& keys, const RelationTaleData& episode, const Ended& ended) {
  ConnectContainer request("item/use");
  request.argParams["item_id"] = keys.itemID;
  request.argParams["amount"] = episode.book_key;
  request.argParams["param"] = nlohmann::json{{"story_relation_id", episode.story_relation_id}};
  const std::string name = ItemData::GetName(Category::StoryKey, keys.itemID);
  Ask(
      Category::StoryKey, keys.itemID,
      UtilString::Format(withKeys, name, keys.amount, keys.amount - episode.book_key), besideKeys,
      [request, ended] { Pay(request, ended); }, ended);
}

void OfferShop(const Ended& ended) {
  CommonDialog::ConfirmDialog(
      "", MessageConfig::Shop::ShortageStone(), [ended] { Run(ended, Outcome::Shop); },
      [ended] { Run(ended, Outcome::Declined); });
}

/// Only the server knows the price, so a single stone is enough to ask.
void OfferStones(const RelationTaleData& episode, const Ended& ended) {
  ConnectContainer request("shop/book");
  request.argParams["story_relation_id"] = episode.story_relation_id;
  const int held = ItemData::GetNumber(Category::TotalStone, 0);
  const std::string message =
      UtilString::Format(withStones, ItemData::GetName(Category::StoryKey, 0),
                         ItemData::GetName(Category::TotalStone, 0), held, held - stonePrice);
  // Held stones are counted when the question is built, not when it is answered. With none,
  // nothing is sent: the question is dismissed and the shop offer takes its place.
  const auto pay = [request, held, ended] {
    if (held > 0) return Pay(request, ended);
    DialogManager::Instance()->Dismiss();
    OfferShop(ended);
  };
  Ask(Category::TotalStone, 0, message, besideStones, pay, ended);
}

}  // namespace

void ShowDialog(const RelationTaleData& episode, const Ended& ended) {
  const BookKey keys = DataAccess::GetBookKeyAmount();
  // Keys come first whenever they suffice, even if that uses up the last one: 3 keys for a price
  // of 3 go to OfferKeys, 2 keys go to OfferStones.
  keys.amount < episode.book_key ? OfferStones(episode, ended) : OfferKeys(keys, episode, ended);
}

}  // namespace Zeph::Quest::RelationConfirmDialogChain
