#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace Zeph {

/// The guard on a bound control: it plays the sound of every tap, tells its group of the accepted ones, and keeps
/// the control locked while the group is.
class UIClickSnatcher : public Component, public PressListener, public ClickListener {
 public:
  /// Whether it belongs to a group.
  bool IsBound = false;
  /// Off for controls that stay silent.
  bool isPlaySe = true;
  /// The sound of the last tap.
  std::string se;

  /// Whether the group lets taps through; the control's own switch isn't asked.
  bool Interactable() const { return isOpen; }
  void SetInteractable(bool open);
  void SetCueName(std::string name) { cueName = std::move(name); }
  void PlaySe() const;
  Stream<UIClickSnatcher*> OnClickAsObservable() const { return ClickSubject; }

  void OnPointerDown(const PointerEvent&) override {}
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;

  void Wire(Wires& w) override;

 private:
  std::string ChooseCue() const;

  std::string cueName = "se_system_tap_decide";  // an empty one is silent
  Signal<UIClickSnatcher*> ClickSubject;
  bool isOpen = true;
  bool isAccepted = false;
};

}  // namespace Zeph
