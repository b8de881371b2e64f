#pragma once

#include <string_view>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
class Button;
}  // namespace engine

namespace Zeph {

class BaseContentPage;

/// The base of every dialog. DialogManager tells it to come and go; the ends of its animations say when it has
/// arrived.
class BaseDialogContent : public Component {
 public:
  enum Status { NONE = -1, OPEN = 0, SLEEP = 1, CLOSE = 2 };

  BaseDialogContent();
  ~BaseDialogContent() override;

  /// NONE before the dialog is first shown, and while it opens or closes.
  Status CurrentStatus = NONE;
  /// Opened with "Appear" instead of "Open"; chooses how it sleeps and closes.
  bool ShowStyleAppear = false;
  /// Buttons act only while it is open.
  bool CanTap = false;
  bool IsPlaySe = false;
  /// How dark the guides' layer becomes behind it.
  float bgAlpha = 0.68f;
  Ref<Animator> Anim;
  /// The page that it is meant for: the one that was there when it was made. None: any.
  Ref<BaseContentPage> meantFor;

  /// Its page is left, or gone already.
  bool IsPast() const;
  /// Whether the dialog only tells something. It can then wait until another one has been read.
  virtual bool IsNotice() const { return false; }

  Stream<BaseDialogContent*> ObservableShow() const { return ShowNotifier; }
  Stream<BaseDialogContent*> ObservableSleep() const { return SleepNotifier; }
  Stream<BaseDialogContent*> ObservableDismiss() const { return DismissNotifier; }

  /// Replaces what the back key does by default.
  void SetAndroidBackKeyCallBack(Action callBack) { androidBackKeyCallBack = std::move(callBack); }

  virtual void Show();
  virtual void Appear();
  /// Shows the dialog again in its first style: "Open" or "Appear".
  virtual void ShowOldStyle();
  virtual void Sleep();
  virtual void Dismiss();
  virtual void OnClickBackKey();

  // These run when one of its animations has ended.
  void OnShow();
  void OnSleep();
  /// Destroys the dialog.
  void OnDismiss();
  bool OnEvent(std::string_view event) override;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  /// Heard while it is open.
  void BindTap(Button& button, Action action);
  /// What a button leads to may show the next dialog, and this one may be gone by its end.
  static void CloseAnd(Action action);

  Action androidBackKeyCallBack;

 private:
  void Play(const char* state, const char* end);
  void SetPresent(bool isPresent);

  Signal<BaseDialogContent*> ShowNotifier;
  Signal<BaseDialogContent*> SleepNotifier;
  Signal<BaseDialogContent*> DismissNotifier;
};

}  // namespace Zeph
