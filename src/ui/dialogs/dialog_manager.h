#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "ui/dialogs/button_face.h"
#include "ui/dialogs/dialog_layer.h"
#include "ui/dialogs/simple_dialog_size.h"

namespace engine {
class Image;
}

namespace Zeph {

class BaseContentPage;
class BaseDialogContent;
class SimpleDialog;

/// The one modal dialog service: the current dialog, the sleeping ones below it, and the dimming behind them.
class DialogManager : public Component {
 public:
  /// The edge from which a place is measured on a screen wider than 640 x 1136. The game's view is never wider, so
  /// that all values mean the same.
  enum AnchorType { CENTER = 0, RIGHT = 1, LEFT = 2, TOP = 3, BOTTOM = 4, RIGHT_TOP = 5, LEFT_TOP = 6 };

  static DialogManager* Instance() { return instance.Get(); }

  // ---- creation; nothing is shown yet. The Ref is empty when the layout is missing

  Ref<SimpleDialog> CreateBasicDialog();
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message);
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message,
                                      const ButtonFace& button, Action callback);
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message,
                                      const ButtonFace& positive, Action positiveAction, const ButtonFace& negative,
                                      Action negativeAction);
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message,
                                      const ButtonFace& positive, Action positiveAction, const ButtonFace& negative,
                                      Action negativeAction, const ButtonFace& neutral, Action neutralAction);
  static DialogSize GetDialogSize(const std::string& title, const std::string& message);

  template <class T>
  Ref<T> CreateCustomDialog(std::string_view path, bool useNavigationLayer = false) {
    Node* made = CreateDialogNode(path, useNavigationLayer);
    return made ? made->Get<T>() : nullptr;
  }

  // ---- showing and dismissing. A dialog belongs to the page that was there when it was made, and closes with it.
  // A page that is being left can't open one

  /// While another dialog opens, a question is dropped, so that two quick taps ask only once. A notice waits until
  /// the other one has been read.
  void Show(const Ref<BaseDialogContent>& content, bool useNavigationLayer = false);
  /// For dialogs that concern every page. They are never dropped, but wait until no other one opens and a page is
  /// there.
  void ShowInTurn(const Ref<BaseDialogContent>& content);
  /// Shows a dialog in the guides' style. It waits until no other one opens.
  void Appear(const Ref<BaseDialogContent>& content, bool useNavigationLayer = false);

  /// Closes the current dialog; the newest sleeping one wakes unless another has been shown by then. The current
  /// one is none at once, so that a button's action may show the next dialog. Dropped while a show or another
  /// dismissal runs.
  void Dismiss() { Dismiss(false, true, {}); }
  /// The callback runs when the dialog has closed. `useNavigationLayer` isn't used: the manager knows the layer.
  void Dismiss(bool useNavigationLayer, bool prevModalDisplay, Action callback);
  /// Goes back to a sleeping dialog and removes those above it.
  void Dismiss(BaseDialogContent* content);
  /// Closes all present dialogs. One that is shown after this call stays, and what has waited for its turn follows.
  void DismissAll();
  /// The current dialog sleeps and nothing takes its place.
  void HideCurrentModal();
  /// Takes away the newest sleeping dialog.
  void PopStackDialog();
  /// Waits for a dialog or a dismissal, then for the time that a dismissal takes, and runs the callback.
  void Dismissed(Action callback) { StartRoutine(WaitForNavigationModalDismiss(std::move(callback))); }

  /// How many dialogs have been asked for so far; see Screen::ToldSoFar.
  int AskedFor() const { return askedFor; }
  BaseDialogContent* Current() const { return current.Get(); }
  /// The sleeping dialogs, the newest last.
  const std::vector<Ref<BaseDialogContent>>& StackDialog() const { return asleep; }
  /// True while the page is dimmed or a dialog waits. Pages then ignore the back key.
  bool IsShow() const { return normalLayer.IsShown() || naviLayer.IsShown() || !waiting.empty(); }
  bool IsNavigationModalDismissed() const { return isDismissed; }
  bool IsDismissingAll() const { return dismissAll.IsRunning(); }

  void SetCurrentContentPage(BaseContentPage* page);
  BaseContentPage* CurrentContentPage() const { return currentContentPage.Get(); }
  Node* GetModalParent() const { return normalLayer.parent.Get(); }
  Node* GetNaviModalParent() const { return naviLayer.parent.Get(); }
  Group* GetCanvasGroup() const { return normalLayer.group.Get(); }
  Group* GetNaviCanvasGroup() const { return naviLayer.group.Get(); }

  // ---- the navigation layer's dimming, and a hole in it; the alphas of holes aren't used. Each dialog that opens
  // there resets it

  void SetBgAlpha(float alpha);
  /// Places count from the bottom left of a screen of 640 x 1136, which is stretched to the real height if
  /// isIgnoreAdjust is set.
  void SetBgAlphaRect(float alpha, Vec2 LB, Vec2 RT, bool isIgnoreAdjust = false);
  /// The radii are shares of the screen.
  void SetBgAlphaEllipse(float alpha, Vec2 CenterPos, Vec2 uvRadius, float degree, AnchorType type = CENTER);
  void ResetBgAlphaRect();
  /// Whether the dimming catches touches. Otherwise they reach the page below and what is raised above it.
  void SetRaycastTarget(bool useTargetFlg);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void Update() override;
  void LateUpdate() override;

 private:
  /// What the current dialog is doing, as far as others have to wait for it:
  ///
  ///   Resting  --Show, none current-->    Opening  --it is open-->  Resting
  ///   Resting  --Show, Hide-->  FallingAsleep  --it sleeps-->  Opening the next one, or Resting without any
  ///
  /// A closing dialog is no longer the current one, so that a new one can open meanwhile.
  enum class Step { Resting, FallingAsleep, Opening };
  struct Request {
    Ref<BaseDialogContent> content;
    bool useNavigationLayer = false;
    bool isAppear = false;
    bool isInTurn = false;
  };
  struct Farewell {
    Ref<BaseDialogContent> content;
    bool prevModalDisplay = true;
    Action callback;
  };

  Node* CreateDialogNode(std::string_view path, bool useNavigationLayer);
  DialogLayer& LayerFor(bool useNavigationLayer) { return useNavigationLayer ? naviLayer : normalLayer; }

  bool IsShowRunning() const { return next || step == Step::Opening; }
  /// False while one page follows another: the player couldn't read a dialog then.
  bool IsPageThere() const;
  void ShowImpl(const Request& request);
  void Await(const Request& request);
  void BeginWaiting();
  bool IsTurnOf(const Request& request) const;
  void PutCurrentToSleep();
  void Open(const Request& request);
  /// Wakes the newest sleeping dialog, or ends the dimming when there is none.
  void WakeNewest();
  void DimBehind(const BaseDialogContent* content);
  void DismissImpl(bool wakesNewest, Action callback);

  // These run once a frame and look what has opened or closed.
  void LeaveWithPage();
  void FollowCurrent();
  void FollowFarewell();
  void ClearAway();

  Routine DismissAllImpl(std::vector<Ref<BaseDialogContent>> all);
  Routine DoPopStackDialog();
  Routine WaitForNavigationModalDismiss(Action callback);

  DialogLayer normalLayer;
  DialogLayer naviLayer;
  Ref<Image> naviModalBgImage;
  Ref<Image> naviModalTouch;
  Ref<BaseContentPage> currentContentPage;

  Step step = Step::Resting;
  Ref<BaseDialogContent> current;
  std::vector<Ref<BaseDialogContent>> asleep;
  std::optional<Request> next;                  // opens when the current one sleeps
  std::vector<Request> waiting;                 // shown when it is their turn
  std::vector<Ref<BaseDialogContent>> dropped;  // asked to be shown at a wrong time
  std::optional<Farewell> farewell;
  bool isDismissed = false;
  int askedFor = 0;
  Routine dismissAll;

  static inline Ref<DialogManager> instance;
};

}  // namespace Zeph
