/*
 * Ties the taps on the two answer buttons to OnOk and OnCancel, which read the stored actions only
 * when tapped, so SetAnswers may also follow Awake.
 */
#include "closed/shop/shop_question.h"

#include <utility>

#include "engine/scene/wires.h"
#include "engine/widgets/button.h"

namespace Zeph::Shop {

void ShopQuestion::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(btnOk, "btnOk")(btnCancel, "btnCancel");
}

void ShopQuestion::Awake() {
  BaseDialogContent::Awake();
  BindTap(*btnOk, [this] { OnOk(); });
  BindTap(*btnCancel, [this] { OnCancel(); });
}

void ShopQuestion::SetAnswers(Action ok, Action cancel) {
  callbackOk = std::move(ok);
  callbackCancel = std::move(cancel);
}

}  // namespace Zeph::Shop
