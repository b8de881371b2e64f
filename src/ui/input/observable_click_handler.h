/*
 * Passes five kinds of pointer events on its node to separate streams. The On methods take the
 * events in and send them through PassOn, where CanClick is the one gate for them all; listeners
 * subscribe to what the Observable methods return.
 */
#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace Zeph {

/// The touches of its node as streams, while it may be clicked.
class ObservableClickHandler : public Component, public ClickListener, public HoverListener, public PressListener {
 public:
  // Closed at first: nothing comes through until this is set to true.
  bool CanClick = false;

  Stream<PointerEvent> ObservablePointerClick() const { return PointerClick; }
  Stream<PointerEvent> ObservablePointerEnter() const { return PointerEnter; }
  Stream<PointerEvent> ObservablePointerExit() const { return PointerExit; }
  Stream<PointerEvent> ObservablePointerDown() const { return PointerDown; }
  Stream<PointerEvent> ObservablePointerUp() const { return PointerUp; }

  void OnPointerClick(const PointerEvent& event) override { PassOn(PointerClick, event); }
  void OnPointerEnter(const PointerEvent& event) override { PassOn(PointerEnter, event); }
  void OnPointerExit(const PointerEvent& event) override { PassOn(PointerExit, event); }
  void OnPointerDown(const PointerEvent& event) override { PassOn(PointerDown, event); }
  void OnPointerUp(const PointerEvent& event) override { PassOn(PointerUp, event); }

 private:
  void PassOn(const Signal<PointerEvent>& signal, const PointerEvent& event) const {
    // Read anew for each event. What comes while it is closed is dropped, not kept, so a listener
    // can get a down without its up if the gate closes in between.
    if (CanClick) signal.Emit(event);
  }

  Signal<PointerEvent> PointerClick, PointerEnter, PointerExit, PointerDown, PointerUp;
};

}  // namespace Zeph
