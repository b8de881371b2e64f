/*
 * Connects the controls of the screen with click groups. BindTo gives a control's node a guard and
 * puts it into a group, the shared one or a named one, which is made on first use. The streams for
 * buttons, toggles and sliders then pass only what happens while the guard is interactable.
 * OnEveryTap and OnSwitch add a guard but leave it out of the groups and listen to the control
 * directly.
 */
#include "ui/input/ui_click_extension.h"

#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/text_input.h"
#include "engine/widgets/toggle.h"
#include "ui/input/click_control_command.h"
#include "ui/input/ui_click_snatcher.h"

namespace Zeph {
namespace {

/// What happens while the group is locked reaches nobody.
template <class... Args>
Stream<Args...> WhileOpen(const Signal<Args...>& signal, UIClickSnatcher& guard) {
  // Asked at each event, not when subscribing. The guard is held as a Ref and tested, so a stream
  // that outlives it passes nothing.
  return Stream<Args...>(signal).Where([guard = Ref(guard)](Args...) { return guard && guard->Interactable(); });
}

}  // namespace

Subscription OnTap(Button& button, const Object& owner, Action action) {
  return UIClickExtension::OnBindClickAsObservable(button).Subscribe(owner, std::move(action));
}

/// A guard without a group still plays the sound.
Subscription OnEveryTap(Button& button, const Object& owner, Action action) {
  button.node->GetOrAdd<UIClickSnatcher>();
  return button.clicked.Subscribe(owner, std::move(action));
}

Subscription OnSwitch(Toggle& toggle, const Object& owner, std::function<void(bool)> action) {
  // GetOrAdd keeps a guard that is there already, together with its group.
  toggle.node->GetOrAdd<UIClickSnatcher>();
  return toggle.changed.Subscribe(owner, std::move(action));
}

std::shared_ptr<ClickControlCommand> UIClickExtension::Command;
std::map<std::string, std::shared_ptr<ClickControlCommand>> UIClickExtension::CommandDict;

Stream<> UIClickExtension::OnBindClickAsObservable(Button& button, const std::string& groupName) {
  return WhileOpen(button.clicked, BindTo(button, groupName));
}

Stream<bool> UIClickExtension::OnBindValueChangedAsObservable(Toggle& toggle, const std::string& groupName) {
  return WhileOpen(toggle.changed, BindTo(toggle, groupName));
}

/// Text is told of also while the group is locked: a letter typed right after the tap into the field must not get
/// lost.
Stream<std::string> UIClickExtension::OnBindValueChangedAsObservable(TextInput& inputField,
                                                                     const std::string& groupName) {
  // The field still joins the group, but its signal goes out without the filter.
  BindTo(inputField, groupName);
  return inputField.valueChanged;
}

Stream<float> UIClickExtension::OnBindValueChangedAsObservable(Slider& slider, const std::string& groupName) {
  return WhileOpen(slider.changed, BindTo(slider, groupName));
}

UIClickSnatcher& UIClickExtension::BindTo(Control& selectable, const std::string& groupName) {
  auto& guard = selectable.node->GetOrAdd<UIClickSnatcher>();
  // A reference to the stored pointer, so that the group made on the next line stays for later
  // calls.
  auto& group = groupName.empty() ? Command : CommandDict[groupName];
  if (!group) group = std::make_shared<ClickControlCommand>();
  // Does nothing for a guard that is bound already. A control bound to group "a" and then to "b"
  // goes on following "a".
  group->Bind(guard);
  return guard;
}

void UIClickExtension::SetPushable(Button& button, bool isEnabled) {
  button.SetEnabled(isEnabled);
  // Disabling alone is kept apart from the look, so both are set together here.
  button.SetDimmed(!isEnabled, !isEnabled);
}

void UIClickExtension::ClearCommand(const std::string& groupName) {
  // Dropping the group runs its destructor, which unlocks its guards and ends its subscriptions.
  // An unknown name changes nothing. The cast gives both branches the type void, as erase returns
  // a count.
  groupName.empty() ? Command.reset() : static_cast<void>(CommandDict.erase(groupName));
}

void UIClickExtension::ClearCommandAll() {
  Command.reset();
  CommandDict.clear();
}

}  // namespace Zeph
