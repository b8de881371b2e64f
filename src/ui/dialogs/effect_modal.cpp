/*
 * Fills a notice with title, message and picture, and holds one action that runs when it closes.
 * The button and the back key both end in Close, so the action runs either way. Init has to come
 * first: it binds the button and stores the action.
 */
#include "ui/dialogs/effect_modal.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/sound_manager.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/dialog_paper.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<EffectModal> kind("EffectModal");

}  // namespace

void EffectModal::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(positiveButton, "positiveButton")(txtTitle, "txtTitle")(txtMessage, "Msg")(paper, "paper");
  w(iconSprite, "iconSprite")(iconBgSprite, "iconBgSprite");
}

void EffectModal::Init(const std::string& titleText, const std::string& messageText, SpriteRef sprite,
                       Action callback) {
  txtTitle->SetText(titleText);
  txtMessage->SetText(messageText);
  paper->Fit();
  iconSprite->SetSprite(std::move(sprite));
  callBack = std::move(callback);
  OnTap(*positiveButton, *this, [this] {
    SoundManager::Instance().PlaySe(GameConfig::Sound::Se::COMMON_001);
    Close();
  });
}

void EffectModal::setSprite(SpriteRef icon, SpriteRef iconBg) {
  iconSprite->SetSprite(std::move(icon));
  iconBgSprite->SetSprite(std::move(iconBg));
}

void EffectModal::Close() {
  // Dismissing goes first, so an action that opens another dialog does so after this one was told
  // to go.
  DialogManager::Instance()->Dismiss(false, false, {});
  Run(callBack);
}

}  // namespace Zeph
