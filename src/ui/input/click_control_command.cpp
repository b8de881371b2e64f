#include "ui/input/click_control_command.h"

#include "engine/app.h"
#include "engine/base/routine.h"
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
  const std::shared_ptr<void> lock(nullptr, WhileThere(*this, [this](void*) { SetCanExecute(true); }));
  App::Get().routines.Start(*this, Hold(lock));
}

/// A finger is as quick in a game that runs slowly.
Routine ClickControlCommand::Hold(std::shared_ptr<void>) {
  const double end = App::Get().RealTime() + lockTime;
  co_await Until([end] { return App::Get().RealTime() >= end; });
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
