#include "storylibrary/library_canvas_controller.h"

#include <map>
#include <string>

#include "core/game_manager.h"
#include "data/partners/user_model.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Quest {
namespace {

const Kind<LibraryCanvasController> libraryKind("LibraryCanvasController");
const Kind<Memory::CanvasController> memoryKind("MemoryCanvasController");

constexpr int framesToFadeIn = 10;

/// What the partner choice is told by who wants to read again.
const std::string forMemories = "3";

}  // namespace

void LibraryCanvasController::Wire(Wires& w) {
  w(btnPrologue, "btnPrologue")(btnMainStory, "btnMainStory");
  w(btnPartnerStory, "btnPartnerStory")(btnGallery, "btnGallery");
}

void LibraryCanvasController::OnStart() {
  onPrevClick = [this] { StartPrevSceneBySelect("Home"); };
  GameManager* game = GameManager::Instance();
  game->userModel->SetNewStory();
  OnTap(*btnPrologue, *this, [this] { StartNextScene("QuestTutorialTale"); });
  OnTap(*btnMainStory, *this, [this] { StartNextScene("QuestCharaSelect", forMemories); });
  OnTap(*btnPartnerStory, *this, [this] { StartNextScene("PartnerStory", pageName); });
  OnTap(*btnGallery, *this, [this] { StartNextScene("Gallery"); });
  game->WaitFrames(framesToFadeIn, [page = Ref<LibraryCanvasController>(this)] {
    if (page) page->StartFadeInEffect();
  });
}

namespace Memory {

void CanvasController::Wire(Wires& w) { w(btns, "btns"); }

void CanvasController::OnAwake() {
  for (size_t i = 0; i < btns.size(); ++i) {
    OnTap(*btns[i], *this, [this, type = static_cast<BtnType>(i)] { OnClick(type); });
  }
}

void CanvasController::OnClick(BtnType type) {
  switch (type) {
    case BtnType::NONE:
      return;
    case BtnType::TUTORIAL:
      return StartNextScene("QuestTutorialTale");
    case BtnType::MAIN:
      return StartNextScene("QuestCharaSelect", forMemories);
    case BtnType::PARTNER:
      return StartNextScene("QuestPartnerStory");
    case BtnType::RELATION:
      return StartNextScene("QuestRelationStoryTop", std::map<std::string, bool>{{"is_history", true}});
  }
}

}  // namespace Memory
}  // namespace Zeph::Quest
