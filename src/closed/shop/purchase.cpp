/*
 * Sends purchase requests and shows the notices that go with them. Send merges the answer into the
 * user's data before it tells the caller, while the two Tell functions only open dialogs.
 */
#include "closed/shop/purchase.h"

#include <utility>

#include "core/message_config.h"
#include "data/item_data.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

namespace Zeph::Shop {

void Send(ConnectContainer request, Action bought, Action failed) {
  // A request that nobody answers never leaves: the player sees the notice and the failure action
  // runs at once, before Send returns.
  if (!GameManager::IsAnswered(request.Url())) {
    CommonDialog::OkOnly("", MessageConfig::NOT_YET_MESSAGE);
    return Run(failed);
  }
  const auto take = [bought = std::move(bought)](const Answer& answer) {
    // The merge comes first so that the caller's action already sees the new holdings.
    User().Merge(AnswerAs<nlohmann::json>(answer));
    Run(bought);
  };
  GameManager::Instance()->AccessRequest(std::move(request), take,
                                         [failed = std::move(failed)](const Answer&) { Run(failed); });
}

void TellShortageStone() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto giveUp = [dialogs] {
    // The question is closed before the notice opens; the other way round, Dismiss could hit the
    // notice.
    dialogs->Dismiss();
    TellCancelled();
  };
  // There is nowhere to buy them.
  const auto dialog =
      dialogs->CreateBasicDialog("", MessageConfig::Shop::ShortageStone(), "はい", {}, "いいえ", giveUp);
  if (dialog) dialogs->Show(dialog->SetSize(DialogSize::S));
}

void TellCancelled() { CommonDialog::OkOnly("", "購入をキャンセルしました"); }

}  // namespace Zeph::Shop
