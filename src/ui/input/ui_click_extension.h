#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/engine.h"
#include "engine/base/signal.h"

namespace engine {
class Button;
class Control;
class Slider;
class TextInput;
class Toggle;
}  // namespace engine

namespace Zeph {

class ClickControlCommand;
class UIClickSnatcher;

/// Runs the action whenever the button is tapped, as long as its owner lives:
///
///   OnTap(*letter, *this, [this] { StartNextScene("Letter"); });
///
/// All buttons belong to one click group: an accepted tap locks them for 0.4 s, so that no second tap starts a
/// second action.
Subscription OnTap(Button& button, const Object& owner, Action action);
/// For buttons that are tapped quickly, as the arrows of a book: every tap counts, and locks no other button.
Subscription OnEveryTap(Button& button, const Object& owner, Action action);
/// Runs the action after each change of the toggle, whoever made it. A tap sounds as on a button, and locks none:
/// one chooses several in a row.
Subscription OnSwitch(Toggle& toggle, const Object& owner, std::function<void(bool)> action);

/// The same as streams: for toggles, sliders and fields, and for a group of their own. Without a name it is the
/// group that all buttons share.
class UIClickExtension {
 public:
  static Stream<> OnBindClickAsObservable(Button& button, const std::string& groupName = {});
  static Stream<bool> OnBindValueChangedAsObservable(Toggle& toggle, const std::string& groupName = {});
  static Stream<std::string> OnBindValueChangedAsObservable(TextInput& inputField,
                                                            const std::string& groupName = {});
  static Stream<float> OnBindValueChangedAsObservable(Slider& slider, const std::string& groupName = {});
  static UIClickSnatcher& BindTo(Control& selectable, const std::string& groupName = {});
  static void SetPushable(Button& button, bool isEnabled);
  static void ClearCommand(const std::string& groupName);
  static void ClearCommandAll();

 private:
  static std::shared_ptr<ClickControlCommand> Command;
  static std::map<std::string, std::shared_ptr<ClickControlCommand>> CommandDict;
};

}  // namespace Zeph
