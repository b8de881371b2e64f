#include "ui/input/click_control_command.h"

#include "engine/app.h"
#include "engine/base/timers.h"
#include "ui/input/ui_click_snatcher.h"

namespace Zeph {

ClickControlCommand::~ClickControlCommand() { Dispose(); }

void ClickControlCommand::Bind(UIClickSnatcher& guard) {
  if (guard.IsBound) return;
  guard.IsBound = true;
  guard.SetInteractable(canExecute);
  std::erase_if(BindDataList, [](const Binding& each) { return !each.guard; });
  BindDataList.push_back({guard, guard.OnClickAsObservable().Subscribe(*this, [this](auto*) { Execute(); })});
}

void ClickControlCommand::Execute() {
  if (!canExecute) return;
  SetCanExecute(false);
  // It opens when the wait is over in whatever way: also when the game ends before, as between two tests.
  const std::shared_ptr<void> lock(nullptr, [group = Ref(this)](void*) {
    if (group) group->SetCanExecute(true);
  });
  App::Get().timers.After(*this, lockTime, [lock] {});
}

void ClickControlCommand::SetCanExecute(bool can) {
  canExecute = can;
  for (const Binding& each : BindDataList) {
    if (each.guard) each.guard->SetInteractable(can);
  }
}

void ClickControlCommand::Dispose() {
  SetCanExecute(true);
  for (const Binding& each : std::exchange(BindDataList, {})) each.taps.End();
}

}  // namespace Zeph
