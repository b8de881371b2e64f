/*
 * Sends each button of a menu to its own page. OnAwake binds the buttons by position, and OnClick
 * turns the resulting BtnType into a page change, so the order of btns and the order of the enum
 * have to change together.
 */
#include "closed/storylibrary/quest_memory_canvas_controller.h"

#include "closed/storylibrary/quest_relation_story_top_canvas_controller.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "storylibrary/quest_partner_story_canvas_controller.h"
#include "storylibrary/quest_tutorial_tale_canvas_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Quest::Memory {
namespace {

const Kind<CanvasController> kind("MemoryCanvasController");

}  // namespace

void CanvasController::Wire(Wires& w) { w(btns, "btns"); }

void CanvasController::OnAwake() {
  for (size_t i = 0; i < btns.size(); ++i) {
    // The position becomes the type: button 0 is TUTORIAL and button 3 is RELATION. NONE is -1, so
    // no button yields it and only a direct call to OnClick can pass it.
    OnTap(*btns[i], *this, [this, type = static_cast<BtnType>(i)] { OnClick(type); });
  }
}

void CanvasController::OnClick(BtnType type) {
  switch (type) {
    case BtnType::NONE:
      return;
    case BtnType::TUTORIAL:
      return GoTo<IntroCanvasController>();
    case BtnType::MAIN:
      return GoTo<CharaSelect::CharaSelectCanvasController>({.type = CharaSelect::CharaSelectType::MEMORY});
    case BtnType::PARTNER:
      return GoTo<Partner::Top::CanvasController>();
    case BtnType::RELATION:
      return GoTo<Relation::TopCanvasController>({.is_history = true});
  }
}

}  // namespace Zeph::Quest::Memory
