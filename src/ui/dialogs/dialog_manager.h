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
  /// From which edge a place counts on a screen wider than 640 x 1136. The game's never is: all mean the same.
  enum AnchorType { CENTER = 0, RIGHT = 1, LEFT = 2, TOP = 3, BOTTOM = 4, RIGHT_TOP = 5, LEFT_TOP = 6 };

  static DialogManager* Instance() { return instance.Get(); }

  // ---- creation; nothing is shown yet. None when the layout is missing: who goes on with it ends his step

  Ref<SimpleDialog> CreateBasicDialog();
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message);
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message,
                                      const std::string& btnName, Action callback);
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message,
                                      const std::string& positiveName, Action positiveAction,
                                      const std::string& negativeName, Action negativeAction);
  Ref<SimpleDialog> CreateBasicDialog(const std::string& title, const std::string& message,
                                      const std::string& positiveName, Action positiveAction,
                                      const std::string& negativeName, Action negativeAction,
                                      const std::string& neutralName, Action neutralAction);
  static DialogSize GetDialogSize(const std::string& title, const std::string& message);

  template <class T>
  Ref<T> CreateCustomDialog(std::string_view path, bool useNavigationLayer = false) {
    Node* made = CreateDialogNode(path, useNavigationLayer);
    return made ? made->Get<T>() : nullptr;
  }

  // ---- showing and dismissing. A dialog belongs to the page that was there when it was made: who leaves opens
  // none, and takes those that are open along

  /// While another one opens a question is dropped, so that two taps ask once. A notice waits until that one has
  /// been read.
  void Show(const Ref<BaseDialogContent>& content, bool useNavigationLayer = false);
  /// For what concerns every page: never dropped, it waits until no show runs and a page is there.
  void ShowInTurn(const Ref<BaseDialogContent>& content);
  /// In the guides' style. It waits until no show runs.
  void Appear(const Ref<BaseDialogContent>& content, bool useNavigationLayer = false);

  /// Closes the current dialog; the newest sleeping one wakes unless another has been shown by then. The current
  /// one is none at once, so that a button's action may show the next dialog. Dropped while a show or another
  /// dismissal runs.
  void Dismiss() { Dismiss(false, true, {}); }
  /// The callback runs when the dialog has closed. The dimming to take away is known: it needs no telling which.
  void Dismiss(bool useNavigationLayer, bool prevModalDisplay, Action callback);
  /// Back to a sleeping dialog: those above it are gone.
  void Dismiss(BaseDialogContent* content);
  /// All that are there now; one that is shown afterwards stays.
  void DismissAll();
  /// The current dialog sleeps and nothing takes its place.
  void HideCurrentModal();
  /// Takes away the newest sleeping dialog.
  void PopStackDialog();
  /// After the time that a dismissal takes.
  void Dismissed(Action callback);

  /// Grows with each that comes or waits: so one sees whether somebody has told the player something.
  int AskedFor() const { return askedFor; }
  BaseDialogContent* Current() const { return current.Get(); }
  /// The newest last.
  const std::vector<Ref<BaseDialogContent>>& StackDialog() const { return asleep; }
  /// From the first dimming to the last light, and while one waits: pages leave the back key alone.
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
  // there finds it whole and as dark as it wants it, with nothing raised above it

  void SetBgAlpha(float alpha);
  /// Places are those of a screen of 640 x 1136, from the bottom left; or of one stretched to the real one's
  /// height.
  void SetBgAlphaRect(float alpha, Vec2 LB, Vec2 RT, bool isIgnoreAdjust = false);
  /// The radii are shares of the screen.
  void SetBgAlphaEllipse(float alpha, Vec2 CenterPos, Vec2 uvRadius, float degree, AnchorType type = CENTER);
  void ResetBgAlphaRect();
  /// Whether touches end at it. Otherwise they reach what is raised above it, and the page below.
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
  /// A dialog that closes has left this already; so a new one can open while it goes.
  enum class Step { Resting, FallingAsleep, Opening };
  struct Request {
    Ref<BaseDialogContent> content;
    bool useNavigationLayer = false;
    bool isAppear = false;
  };
  struct Farewell {
    Ref<BaseDialogContent> content;
    bool prevModalDisplay = true;
    Action callback;
  };

  Node* CreateDialogNode(std::string_view path, bool useNavigationLayer);
  DialogLayer& LayerFor(bool useNavigationLayer) { return useNavigationLayer ? naviLayer : normalLayer; }

  bool IsShowRunning() const { return next || step == Step::Opening; }
  /// Between two pages nobody reads.
  bool IsPageThere() const;
  void Begin(const Request& request);
  void Await(const Request& request);
  void BeginWaiting();
  bool IsTurnOf(const Request& request) const;
  void PutCurrentToSleep();
  void Open(const Request& request);
  /// Without any the light comes back.
  void WakeNewest();
  void DimBehind(const BaseDialogContent* content);
  void Close(bool wakesNewest, Action callback);

  // Once a frame: what has arrived, and what follows from it.
  void LeaveWithPage();
  void FollowCurrent();
  void FollowFarewell();
  void ClearAway();

  Routine CloseAll(std::vector<Ref<BaseDialogContent>> all);
  Routine PopNewest();

  DialogLayer normalLayer;
  DialogLayer naviLayer;
  Ref<Image> naviModalBgImage;
  Ref<Image> naviModalTouch;
  Ref<BaseContentPage> currentContentPage;

  Step step = Step::Resting;
  Ref<BaseDialogContent> current;
  std::vector<Ref<BaseDialogContent>> asleep;
  std::optional<Request> next;                  // opens when the current one sleeps
  std::vector<Request> waiting;                 // come when it is their turn
  std::vector<Ref<BaseDialogContent>> dropped;  // asked to be shown at a wrong time
  std::optional<Farewell> farewell;
  bool isDismissed = false;
  int askedFor = 0;
  Routine dismissAll;

  static inline Ref<DialogManager> instance;
};

}  // namespace Zeph
