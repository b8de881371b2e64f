#include "ui/system/title.h"

#include "core/sprite_atlas.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/sound_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::System {
namespace {

const Kind<Title> kind("Title");
constexpr double slideTime = 0.2;

}  // namespace

void Title::Wire(Wires& w) {
  w(titleBoard, "titleBoard")(title, "title")(btn, "btn")(imgTitleBoard, "imgTitleBoard");
}

void Title::Awake() {
  titleBoardSpriteName = imgTitleBoard->GetSprite() ? imgTitleBoard->GetSprite()->name : "";
  titleName.Subscribe(*this, [this](const std::string& name) { title->SetText(name); });
  titleVisible.Subscribe(*this, [this](bool shown) { ShowBoard(shown); });
  btnVisible.Subscribe(*this, [this](bool shown) { btn->node->SetActive(shown); });
  OnTap(*btn, *this, [this] {
    prevTapped.Emit();
    SoundManager::Instance().PlayTabSe();
  });
}

/// A hidden board holds no picture, so that its atlas can be freed.
void Title::ShowBoard(bool shown) {
  imgTitleBoard->SetSprite(shown ? SpriteAtlas::GetSpriteDirect(commonFrameAtlasPath, titleBoardSpriteName)
                                 : nullptr);
  titleBoard->SetActive(shown);
}

Routine Title::Slide(bool isIn) {
  co_await Until([this] { return CanAnim; });
  if (!titleVisible.Get()) co_return;
  CanAnim = false;
  const float top = titleBoard->AnchorPoint().y, to = isIn ? top - titleBoard->Size().y : top;
  App::Get().tweens.MoveY(*titleBoard, to, slideTime).With(isIn ? Ease::OutQuad : Ease::InQuad).OnEnd([this] {
    CanAnim = true;
  });
}

}  // namespace Zeph::System
