/*
 * Connects the library's four buttons to their pages and sets Home as the way back. OnStart also
 * refreshes the user model's new stories before it connects the taps. The page starts its own
 * fade-in, a fixed number of frames later.
 */
#include "storylibrary/library_canvas_controller.h"

#include "data/partners/user_model.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "partner/partner_story_canvas_controller.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "storylibrary/gallery_canvas_controller.h"
#include "storylibrary/quest_tutorial_tale_canvas_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Quest {
namespace {

const Kind<LibraryCanvasController> kind("LibraryCanvasController");

constexpr int framesToFadeIn = 10;

}  // namespace

void LibraryCanvasController::Wire(Wires& w) {
  w(btnPrologue, "btnPrologue")(btnMainStory, "btnMainStory");
  w(btnPartnerStory, "btnPartnerStory")(btnGallery, "btnGallery");
}

void LibraryCanvasController::OnStart() {
  onPrevClick = [this] { StartPrevSceneBySelect("Home"); };
  GameManager* game = GameManager::Instance();
  game->userModel->SetNewStory();
  OnTap(*btnPrologue, *this, [this] { GoTo<Memory::IntroCanvasController>(); });
  OnTap(*btnMainStory, *this,
        [this] { GoTo<CharaSelect::CharaSelectCanvasController>({.type = CharaSelect::CharaSelectType::MEMORY}); });
  // The partner stories get this page's name, "Library", as their argument, while the prologues
  // and the gallery are opened without any.
  OnTap(*btnPartnerStory, *this, [this] { GoTo<Partner::PartnerStoryCanvasController>(PAGE); });
  OnTap(*btnGallery, *this, [this] { GoTo<Partner::GalleryCanvasController>(); });
  // The callback belongs to this page through WhileThere, since the player may tap a button within
  // these ten frames.
  game->WaitFrames(framesToFadeIn, WhileThere(*this, [this] { StartFadeInEffect(); }));
}

}  // namespace Zeph::Quest
