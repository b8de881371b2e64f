#include "devtools/to_novel_list.h"

#include "devtools/novel_list_canvas_controller.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "startup/title_canvas_controller.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<ToNovelList> kind("ToNovelList");

}  // namespace

void ToNovelList::Create() {
  if (instance) return;
  const Node* made = GameManager::Instance()->TemplateInstantiate(nullptr, "devtools/ToNovelList", true);
  if (made) instance = made->Get<ToNovelList>();
}

void ToNovelList::Wire(Wires& w) { w(btnNovelList, "btnNovelList"); }

void ToNovelList::Start() {
  OnTap(*btnNovelList, *this, [this] { OnClickBtn(); });
}

BaseContentPage* ToNovelList::Title() {
  auto* page = DialogManager::Instance()->CurrentContentPage();
  const bool isThere = page && page->pageName == TitleCanvasController::PAGE && page->IsStarted();
  return isThere ? page : nullptr;
}

/// It pops up on the title, and is nowhere else.
void ToNovelList::Update() {
  Node& button = *btnNovelList->node;
  const bool isThere = Title() != nullptr;
  if (button.IsSelfActive() == isThere) return;
  button.SetActive(isThere);
  if (!isThere) return;
  button.SetScale({0, 0, 1});
  App::Get().tweens.Scale(button, {1, 1, 1}, 0.5).With(Ease::OutBack);
}

void ToNovelList::OnClickBtn() {
  if (auto* title = Title()) title->GoTo<NovelListCanvasController>();
  Tweens& tweens = App::Get().tweens;
  const Ref<Node> button = btnNovelList->node;
  tweens.Scale(*button, {1.1f, 1.1f, 1}, 0.2).With(Ease::InOutCubic).OnEnd([&tweens, button] {
    tweens.Scale(*button, {0, 0, 1}, 0.2).With(Ease::InOutCubic);
  });
}

}  // namespace Zeph::Novel
