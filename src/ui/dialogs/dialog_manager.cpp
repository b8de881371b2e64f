/*
 * Keeps one dialog current, stacks the sleeping ones below it and lets requests follow each other
 * in order. A request passes through Await and ShowImpl: it opens at once, lies in waiting, or
 * becomes next until the current dialog sleeps. The dialogs don't report back; LateUpdate reads
 * their CurrentStatus each frame and moves step, asleep and farewell on. A closing dialog moves
 * from current to farewell, so that another can open meanwhile. One that has been destroyed shows
 * up as an empty or lost Ref and no longer holds up the rest.
 */
#include "ui/dialogs/dialog_manager.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "core/memory.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/material.h"
#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/text/utf.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/emphasis_layer_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
namespace {

const Kind<DialogManager> kind("DialogManager");

/// What a dismissal takes, until the page can be seen again.
constexpr double dismissTime = 0.3;
constexpr int guideRenderLayer = 16;

/// From a place on the reference screen, which hangs from the top of a higher one, to shares of the real one.
Vec2 ShareOfScreen(Vec2 place) {
  // The bottom of the reference screen lies above the real one by the extra height: on a screen
  // 1.25 times baseHeight, y = 0 becomes 0.2 and y = baseHeight becomes 1.
  const Vec2 screen = App::Get().view.Size();
  return {place.x / screen.x, (place.y + screen.y - View::baseHeight) / screen.y};
}

/// The same with the reference screen stretched to the real one's height.
Vec2 ShareOfStretched(Vec2 place) {
  const Vec2 screen = App::Get().view.Size();
  return {place.x * screen.y / View::baseHeight / screen.x, place.y / View::baseHeight};
}

// Erases from an opening bracket through the next closing one and searches on from the cut. When
// no opening one is left, min puts the second search at the line's end, where it finds nothing and
// the loop ends. An unclosed bracket stays in the text.
std::string WithoutTags(std::string line) {
  for (size_t begin = 0, end = 0;; line.erase(begin, end + 1 - begin)) {
    begin = line.find('<', begin);
    end = line.find('>', std::min(begin, line.size()));
    if (end == std::string::npos) return line;
  }
}

/// One that fails here never arrives; nobody shall wait for it.
void PassOn(BaseDialogContent& dialog, const char* what, void (BaseDialogContent::*step)()) {
  if (!Attempt(dialog, what, [&] { (dialog.*step)(); })) dialog.node->Destroy();
}

}  // namespace

void DialogManager::Wire(Wires& w) {
  w(normalLayer.parent, "modalTransform")(normalLayer.group, "modalGroup");
  w(naviLayer.parent, "naviModalTransform")(naviLayer.group, "naviModalGroup");
  w(naviModalBgImage, "naviModalBgImage")(naviModalTouch, "naviModalTouch");
}

void DialogManager::Awake() {
  instance = this;
  normalLayer.Reset();
  naviLayer.Reset();
  naviModalBgImage->SetMaterial(std::make_shared<Material>("hole"));
}

void DialogManager::SetCurrentContentPage(BaseContentPage* page) { currentContentPage = page; }

// ---------------------------------------------------------------- creation

Node* DialogManager::CreateDialogNode(std::string_view path, bool useNavigationLayer) {
  Node* made = App::Get().templates.Instantiate(path, LayerFor(useNavigationLayer).parent.Get());
  if (!made) return nullptr;
  if (useNavigationLayer) GameManager::SetLayerRecursively(*made, guideRenderLayer);
  made->SetPosition({});
  return made;
}

Ref<SimpleDialog> DialogManager::CreateBasicDialog() {
  return CreateCustomDialog<SimpleDialog>("Dialog/SimpleDialog");
}

Ref<SimpleDialog> DialogManager::CreateBasicDialog(const std::string& title, const std::string& message) {
  const auto dialog = CreateBasicDialog();
  if (dialog) dialog->SetSize(GetDialogSize(title, message))->SetTitle(title)->SetMessage(message);
  return dialog;
}

Ref<SimpleDialog> DialogManager::CreateBasicDialog(const std::string& title, const std::string& message,
                                                   const ButtonFace& button, Action callback) {
  const auto dialog = CreateBasicDialog(title, message);
  if (dialog) dialog->SetPositiveBtn(button, std::move(callback));
  return dialog;
}

Ref<SimpleDialog> DialogManager::CreateBasicDialog(const std::string& title, const std::string& message,
                                                   const ButtonFace& positive, Action positiveAction,
                                                   const ButtonFace& negative, Action negativeAction) {
  const auto dialog = CreateBasicDialog(title, message, positive, std::move(positiveAction));
  if (dialog) dialog->SetNegativeBtn(negative, std::move(negativeAction));
  return dialog;
}

Ref<SimpleDialog> DialogManager::CreateBasicDialog(const std::string& title, const std::string& message,
                                                   const ButtonFace& positive, Action positiveAction,
                                                   const ButtonFace& negative, Action negativeAction,
                                                   const ButtonFace& neutral, Action neutralAction) {
  const auto dialog =
      CreateBasicDialog(title, message, positive, std::move(positiveAction), negative, std::move(negativeAction));
  if (dialog) dialog->SetNeutralBtn(neutral, std::move(neutralAction));
  return dialog;
}

DialogSize DialogManager::GetDialogSize(const std::string& title, const std::string& message) {
  constexpr int lineLength = 17;
  std::istringstream text(message);
  int lines = 0;
  for (std::string line; std::getline(text, line);) {
    // Rounds up for each line of the message: 17 units take one line, 18 take (18 + 16) / 17 = 2,
    // and an empty line counts 0. Tags are left out of the length.
    lines += (Utf16Length(WithoutTags(line)) + lineLength - 1) / lineLength;
  }
  // A title lowers the limit: with one, two lines already give S; without one, it takes four.
  return lines >= (title.empty() ? 4 : 2) ? DialogSize::S : DialogSize::SS;
}

// ---------------------------------------------------------------- showing

void DialogManager::Show(const Ref<BaseDialogContent>& content, bool useNavigationLayer) {
  if (!content) return;
  // A dropped dialog goes past Await, so askedFor doesn't count it. ClearAway destroys it once
  // nothing is shown.
  const bool isDropped = IsShowRunning() && !content->IsNotice();
  isDropped ? dropped.push_back(content) : Await({content, useNavigationLayer});
}

void DialogManager::ShowInTurn(const Ref<BaseDialogContent>& content) {
  if (content) content->meantFor = nullptr;
  Await({.content = content, .isInTurn = true});
}

void DialogManager::Appear(const Ref<BaseDialogContent>& content, bool useNavigationLayer) {
  Await({content, useNavigationLayer, true});
}

void DialogManager::Await(const Request& request) {
  if (!request.content) return;
  if (request.content->IsPast()) return dropped.push_back(request.content);
  ++askedFor;
  IsShowRunning() || !IsPageThere() ? waiting.push_back(request) : ShowImpl(request);
}

void DialogManager::BeginWaiting() {
  std::erase_if(waiting, [](const Request& request) { return !request.content; });
  // A request that ShowImpl accepts makes IsShowRunning true and so ends the loop. One that it
  // ignores lets another have its turn in the same frame.
  while (!waiting.empty() && !IsShowRunning() && !IsDismissingAll() && IsPageThere()) {
    // Takes the first whose turn it is, not simply the first: a question may pass a notice that
    // waits for another notice to go.
    const auto first = std::ranges::find_if(waiting, [this](const Request& request) { return IsTurnOf(request); });
    if (first == waiting.end()) return;
    const Request request = *first;
    waiting.erase(first);
    ShowImpl(request);
  }
}

/// A notice doesn't cover the one before it.
bool DialogManager::IsTurnOf(const Request& request) const {
  return request.isAppear || !request.content->IsNotice() || !current || !current->IsNotice();
}

bool DialogManager::IsPageThere() const {
  const auto* page = App::Get().scenes.FindFirst<BaseContentPage>(true);
  // Without a page in the scene, the answer is false only if the one last set here has been
  // destroyed.
  return page ? !page->IsLeaving() : !currentContentPage.IsLost();
}

void DialogManager::ShowImpl(const Request& request) {
  const bool isClosing = farewell && farewell->content == request.content;
  if (isClosing || current == request.content) return;
  // A sleeping dialog that is shown again leaves the stack, or it would be asleep and current at
  // once.
  std::erase(asleep, request.content);
  if (!current) return Open(request);
  // Await and BeginWaiting come here only while no show runs, so next is empty and nothing is
  // overwritten. A current dialog that HideCurrentModal has already sent to sleep isn't told
  // again.
  next = request;
  if (step != Step::FallingAsleep) PutCurrentToSleep();
}

void DialogManager::PutCurrentToSleep() {
  step = Step::FallingAsleep;
  PassOn(*current, "Sleep", &BaseDialogContent::Sleep);
}

void DialogManager::Open(const Request& request) {
  current = request.content;
  step = Step::Opening;
  // Take comes first, since DimBehind asks the layers which one holds the dialog. DimBehind also
  // resets the hole, so it has to run before Show or Appear for a hole made there to remain.
  LayerFor(request.useNavigationLayer).Take(*current);
  DimBehind(current.Get());
  PassOn(*current, "Show", request.isAppear ? &BaseDialogContent::Appear : &BaseDialogContent::Show);
}

void DialogManager::WakeNewest() {
  std::erase_if(asleep, [](const auto& dialog) { return !dialog; });
  if (asleep.empty()) return DimBehind(nullptr);
  // step stays Resting here, so a waking dialog, unlike an opening one, doesn't hold up other
  // requests.
  current = asleep.back();
  asleep.pop_back();
  current->node->GetOrAdd<Group>().isInteractable = true;
  DimBehind(current.Get());
  PassOn(*current, "ShowOldStyle", &BaseDialogContent::ShowOldStyle);
}

void DialogManager::DimBehind(const BaseDialogContent* content) {
  for (DialogLayer* layer : {&normalLayer, &naviLayer}) {
    content && layer->Holds(*content) ? layer->Raise() : layer->Lower();
  }
  EmphasisLayerManager::Instance()->RevertLayer();
  if (!content || !naviLayer.Holds(*content)) return;
  ResetBgAlphaRect();
  SetRaycastTarget(true);
  SetBgAlpha(content->bgAlpha);
}

// ---------------------------------------------------------------- dismissing

void DialogManager::Dismiss(bool, bool prevModalDisplay, Action callback) {
  if (!IsShowRunning() && !farewell) DismissImpl(prevModalDisplay, std::move(callback));
}

void DialogManager::DismissImpl(bool wakesNewest, Action callback) {
  isDismissed = true;
  step = Step::Resting;
  // With no dialog to close, the layers just go down and the callback isn't run.
  if (!current) return DimBehind(nullptr);
  // farewell keeps the closing dialog and leaves current free. If the dialog's Dismiss fails, its
  // node is destroyed, and FollowFarewell takes the empty Ref as closed.
  farewell = Farewell{std::exchange(current, nullptr), wakesNewest, std::move(callback)};
  PassOn(*farewell->content, "Dismiss", &BaseDialogContent::Dismiss);
}

void DialogManager::Dismiss(BaseDialogContent* content) {
  const auto found = std::find(asleep.begin(), asleep.end(), content);
  // With A, B and C asleep, going back to A destroys B and C; A is then the newest and wakes when
  // the current dialog has closed. If the given dialog isn't asleep, the stack is left alone and
  // only the current one is dismissed.
  if (found != asleep.end()) {
    for (auto above = found + 1; above != asleep.end(); ++above) {
      if (*above) (*above)->node->Destroy();
    }
    asleep.erase(found + 1, asleep.end());
  }
  Dismiss();
}

void DialogManager::DismissAll() {
  if (IsDismissingAll()) return;
  // What is present now moves into a list of its own, so a dialog shown later isn't in it and
  // survives the delayed clearing.
  auto all = std::exchange(asleep, {});
  if (const auto coming = std::exchange(next, {})) {
    coming->isInTurn ? waiting.push_back(*coming) : all.push_back(coming->content);
  }
  step = Step::Resting;
  if (current) {
    all.push_back(std::exchange(current, nullptr));
    PassOn(*all.back(), "Dismiss", &BaseDialogContent::Dismiss);
  }
  DimBehind(nullptr);
  StartRoutine(dismissAll, DismissAllImpl(std::move(all)));
}

Routine DialogManager::DismissAllImpl(std::vector<Ref<BaseDialogContent>> all) {
  co_await Seconds(dismissTime);
  for (const auto& dialog : all) {
    if (dialog) dialog->node->Destroy();
  }
  Memory::UnloadUnusedAssets();
}

void DialogManager::HideCurrentModal() {
  if (current && step != Step::FallingAsleep) PutCurrentToSleep();
}

void DialogManager::PopStackDialog() { StartRoutine(DoPopStackDialog()); }

Routine DialogManager::DoPopStackDialog() {
  // A dialog that is still falling asleep isn't on the stack yet; after this wait it counts as the
  // newest.
  co_await Until([this] { return step != Step::FallingAsleep; });
  if (asleep.empty()) co_return;
  if (asleep.back()) asleep.back()->node->Destroy();
  asleep.pop_back();
  if (!current && asleep.empty()) DimBehind(nullptr);
}

Routine DialogManager::WaitForNavigationModalDismiss(Action callback) {
  co_await Until([this] { return isDismissed || IsShow(); });
  co_await Seconds(dismissTime);
  Run(callback);
}

// ---------------------------------------------------------------- once a frame

/// The back key belongs to the open dialog; pages leave it alone while one is shown. One that hasn't started waits
/// in the dark for the dialog's end.
void DialogManager::Update() {
  if (!App::Get().input.IsBackKeyDown() || !current || current->CurrentStatus != BaseDialogContent::OPEN) return;
  BaseContentPage* page = currentContentPage.Get();
  // A page that has started decides by IsUsableBackKey, one that hasn't by isStopBackKey. Without
  // a page the dialog gets the key.
  if (page && (page->IsStarted() ? !page->IsUsableBackKey() : page->isStopBackKey)) return;
  if (page) page->ResetBackKeyWaitTimer();
  current->OnClickBackKey();
}

/// Animations have moved by now.
void DialogManager::LateUpdate() {
  // LeaveWithPage runs first, so that the steps after it already see which dialogs went with their
  // page. BeginWaiting follows the two steps that can free the place, and ClearAway comes last
  // because IsShow also counts what still waits.
  LeaveWithPage();
  FollowCurrent();
  FollowFarewell();
  BeginWaiting();
  ClearAway();
}

void DialogManager::LeaveWithPage() {
  const auto destroyPast = [](const Ref<BaseDialogContent>& dialog) {
    if (dialog && dialog->IsPast()) dialog->node->Destroy();
  };
  for (const auto& dialog : asleep) destroyPast(dialog);
  for (const Request& request : waiting) destroyPast(request.content);
  if (!current || !current->IsPast() || farewell) return;
  // next opens only when the current dialog sleeps or is lost. This one closes instead, so next
  // goes back to waiting; left in place, it would keep IsShowRunning true and block further
  // requests.
  if (next) waiting.push_back(*std::exchange(next, {}));
  DismissImpl(true, {});
}

void DialogManager::FollowCurrent() {
  const bool isLost = current.IsLost();  // somebody else has destroyed it
  const auto is = [&](BaseDialogContent::Status status) { return !isLost && current->CurrentStatus == status; };
  if (step == Step::Opening && is(BaseDialogContent::OPEN)) step = Step::Resting;
  const bool isAsleep = step == Step::FallingAsleep && is(BaseDialogContent::SLEEP);
  if (!isLost && !isAsleep) return;

  if (isAsleep) asleep.push_back(current);
  current = nullptr;
  step = Step::Resting;
  // Has to be read before next is emptied. After HideCurrentModal nothing follows, and WakeNewest
  // would bring back the very dialog that was hidden.
  const bool isHidden = isAsleep && !next;
  // If the next dialog has been destroyed meanwhile, following has no content, and the one that
  // just fell asleep wakes again.
  const Request following = std::exchange(next, {}).value_or(Request());
  if (following.content) return Open(following);
  if (!isHidden) WakeNewest();
}

void DialogManager::FollowFarewell() {
  if (!farewell || (farewell->content && farewell->content->CurrentStatus != BaseDialogContent::CLOSE)) return;
  // farewell is still set while the callback runs, so a Dismiss inside it is ignored, whereas a
  // dialog shown there can become current and then keeps its place.
  if (farewell->callback) Attempt(*this, "after a dismissal", std::exchange(farewell->callback, {}));
  const bool wakes = farewell->prevModalDisplay;
  farewell.reset();
  if (current) return;  // a newer one keeps its place
  wakes ? WakeNewest() : DimBehind(nullptr);
}

void DialogManager::ClearAway() {
  // The flag holds until the closing has ended and either another dialog is current or nothing is
  // shown any more.
  if (!farewell && (current || !IsShow())) isDismissed = false;
  if (IsShow()) return;
  for (const auto& dialog : std::exchange(dropped, {})) {
    if (dialog && dialog->CurrentStatus == BaseDialogContent::NONE) dialog->node->Destroy();
  }
}

// ---------------------------------------------------------------- the navigation layer's dimming

void DialogManager::SetBgAlpha(float alpha) {
  naviModalBgImage->SetColor(naviModalBgImage->GetColor().WithAlpha(alpha));
}

void DialogManager::SetBgAlphaRect(float, Vec2 LB, Vec2 RT, bool isIgnoreAdjust) {
  const auto corner = [&](Vec2 place) {
    const Vec2 share = isIgnoreAdjust ? ShareOfStretched(place) : ShareOfScreen(place);
    return Vec4{share.x, share.y, 0, 0};
  };
  Material& hole = *naviModalBgImage->GetMaterial();
  hole.Set("_UseSquare", 1);
  hole.Set("_TopRightUV", corner(RT));
  hole.Set("_BottomLeftUV", corner(LB));
}

void DialogManager::SetBgAlphaEllipse(float, Vec2 CenterPos, Vec2 uvRadius, float degree, AnchorType) {
  const Vec2 center = ShareOfScreen(CenterPos);
  // _UseSquare isn't set here: after SetBgAlphaRect it stays 1 until ResetBgAlphaRect. The radii
  // are passed on without conversion.
  Material& hole = *naviModalBgImage->GetMaterial();
  hole.Set("_CenterUVx", center.x);
  hole.Set("_CenterUVy", center.y);
  hole.Set("_VerticalRadius", uvRadius.y);
  hole.Set("_HorizonRadius", uvRadius.x);
  hole.Set("_Degree", degree);
}

void DialogManager::ResetBgAlphaRect() {
  Material& hole = *naviModalBgImage->GetMaterial();
  hole.Set("_UseSquare", 0);
  for (const char* corner : {"_TopRightUV", "_BottomLeftUV"}) hole.Set(corner, Vec4{});
  for (const char* part : {"_CenterUVx", "_CenterUVy", "_VerticalRadius", "_HorizonRadius", "_Degree"}) {
    hole.Set(part, 0.f);
  }
}

void DialogManager::SetRaycastTarget(bool useTargetFlg) { naviModalTouch->catchesTouch = useTargetFlg; }

}  // namespace Zeph
