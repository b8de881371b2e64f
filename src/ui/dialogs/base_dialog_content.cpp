/*
 * Takes a dialog through its life: shown, asleep, shown again, dismissed. Each request starts an
 * animation state by name, and the event at the end of that animation arrives in OnEvent, whose
 * handlers set the visibility and the status and tell the subscribers. Without the animation, Play
 * raises the same event itself, so both ways end in the same handlers. CanTap is set in OnShow and
 * cleared by Sleep and Dismiss, so taps during an animation lead nowhere.
 */
#include "ui/dialogs/base_dialog_content.h"

#include <utility>

#include "core/config/sound.h"
#include "engine/base/log.h"
#include "engine/scene/animator.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/text_input.h"
#include "game/sound_manager.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

BaseDialogContent::BaseDialogContent() = default;
BaseDialogContent::~BaseDialogContent() = default;

void BaseDialogContent::Wire(Wires& w) { w.Set(IsPlaySe, "isPlaySe").Set(bgAlpha, "bgAlpha"); }

void BaseDialogContent::Awake() {
  Anim = node->Get<Animator>();
  // Remembered now because IsPast later has to compare against the page of this moment, not the
  // one that is current by then.
  if (const auto* dialogs = DialogManager::Instance()) meantFor = dialogs->CurrentContentPage();
  SetPresent(false);
}

// CanTap is read at the tap, not at the binding, so one binding serves through sleep and return.
void BaseDialogContent::BindTap(Button& button, Action action) {
  OnTap(button, *this, [this, action = std::move(action)] {
    if (CanTap) action();
  });
}

// Static and with its own copy of the action, so nothing here reads the dialog after Dismiss.
void BaseDialogContent::CloseAnd(Action action) {
  DialogManager::Instance()->Dismiss();
  Run(action);
}

bool BaseDialogContent::IsPast() const { return meantFor.IsLost() || (meantFor && meantFor->IsLeaving()); }

// ---------------------------------------------------------------- coming and going

void BaseDialogContent::Show() {
  if (IsPlaySe) SoundManager::Instance().PlaySe(GameConfig::Sound::Se::COMMON_001, false);
  // Set before Play, since Sleep, Dismiss and ShowOldStyle choose their animation by it.
  ShowStyleAppear = false;
  Play("Open", "OnShow");
}

void BaseDialogContent::Appear() {
  ShowStyleAppear = true;
  Play("Appear", "OnShow");
}

void BaseDialogContent::ShowOldStyle() { ShowStyleAppear ? Appear() : Show(); }

void BaseDialogContent::Sleep() {
  CanTap = false;
  Play(ShowStyleAppear ? "Swoon" : "Sleep", "OnSleep");
}

void BaseDialogContent::Dismiss() {
  CanTap = false;
  Play(ShowStyleAppear ? "Vanish" : "Close", "OnDismiss");
}

/// Somebody waits for the end of the way: without the animation it is there at once.
void BaseDialogContent::Play(const char* state, const char* end) {
  // Has to come first: without the animation, OnEvent runs within this call and sets the final
  // status.
  CurrentStatus = NONE;
  if (Anim && Anim->states.contains(state)) return Anim->Play(state);
  LogError("The dialog \"" + node->name + "\" has no animation \"" + state + "\"");
  OnEvent(end);
}

/// While it waits to be shown, and while it sleeps, nobody sees or touches it.
void BaseDialogContent::SetPresent(bool isPresent) {
  Group& group = node->GetOrAdd<Group>();
  group.SetAlpha(isPresent ? 1.f : 0.f);
  group.blocksTouch = isPresent;
}

// ---------------------------------------------------------------- arriving

bool BaseDialogContent::OnEvent(std::string_view event) {
  if (event == "OnShow") {
    OnShow();
  } else if (event == "OnSleep") {
    OnSleep();
  } else if (event == "OnDismiss") {
    OnDismiss();
  } else {
    return false;
  }
  return true;
}

void BaseDialogContent::OnShow() {
  SetPresent(true);
  CurrentStatus = OPEN;
  CanTap = true;
  if (auto* field = node->GetFirstBelow<TextInput>()) {
    field->Focus();
    field->OnKey(TextInput::Key::SelectAll);  // whoever writes means something new
  }
  // Last, so that listeners find the dialog open and ready for taps.
  ShowNotifier.Emit(this);
}

void BaseDialogContent::OnSleep() {
  SetPresent(false);
  CurrentStatus = SLEEP;
  SleepNotifier.Emit(this);
}

void BaseDialogContent::OnDismiss() {
  CurrentStatus = CLOSE;
  DismissNotifier.Emit(this);
  // After the notifier, because the listeners are handed this dialog and may still read it.
  node->Destroy();
}

void BaseDialogContent::OnClickBackKey() {
  if (androidBackKeyCallBack) return androidBackKeyCallBack();
  DialogManager::Instance()->Dismiss();
}

}  // namespace Zeph
