/*
 * Keeps the filter model behind a list of new stories and tells the list when to draw again. Begin
 * creates the model and connects the controls; switches and filter dialog then lead to Change,
 * which stores the new model, updates the filter button and emits changed. Listeners fetch the
 * result through Cards.
 */
#include "storylibrary/new_story_tools.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/toggle.h"
#include "storylibrary/user_member_filter_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Library {
namespace {

const Kind<NewStoryTools> kind("NewStoryTools");

}  // namespace

void NewStoryTools::Wire(Wires& w) {
  w(btnFilter, "btnFilter")(btnAllDisplay, "btnAllDisplay")(btnNotAllDisplay, "btnNotAllDisplay");
}

void NewStoryTools::Begin() {
  // Cards and Choose dereference the model, so neither may run before this. The matching switch is
  // set before the handlers are connected, which keeps the starting state from going through
  // Choose.
  model.emplace();
  (model->IsAllDisplay() ? btnAllDisplay : btnNotAllDisplay)->SetOn(true);
  OnSwitch(*btnAllDisplay, *this, [this](bool isChosen) {
    if (isChosen) Choose(true);
  });
  OnSwitch(*btnNotAllDisplay, *this, [this](bool isChosen) {
    if (isChosen) Choose(false);
  });
  OnTap(*btnFilter, *this, [this] {
    Filter::UserMemberFilterDialog::Create(*model, [this](const Filter::UserMemberFilterModel& found) {
      if (found.IsAllDisplay()) btnAllDisplay->SetOn(true);  // a reset brings everybody back
      Change(found);
    });
  });
}

void NewStoryTools::Choose(bool isAll) {
  Filter::UserMemberFilterModel next = *model;
  // Showing all cards drops the filter's conditions, while one card for each partner keeps them.
  if (isAll) next.Reset();
  next.SetPartnerDisplay(isAll);
  Change(next);
}

void NewStoryTools::Change(const Filter::UserMemberFilterModel& next) {
  // Stored before the signal goes out, because listeners read the cards from this model.
  model = next;
  Partner::ShowFilterButton(*btnFilter, next.conditions);
  changed.Emit();
}

}  // namespace Zeph::Library
