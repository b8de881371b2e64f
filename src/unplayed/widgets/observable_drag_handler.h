/*
 * Turns the three drag callbacks of a node into three separate streams. Events pass through
 * unchanged, in the order in which they arrive. The signals are private, so others can listen but
 * can't emit.
 */
#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace Zeph {

/// The drags of its node as streams.
class ObservableDragHandler : public Component, public DragListener {
 public:
  Stream<PointerEvent> ObservableBeginDrag() const { return BeginDrag; }
  Stream<PointerEvent> ObservableDrag() const { return Drag; }
  Stream<PointerEvent> ObservableDragEnd() const { return DragEnd; }

  void OnBeginDrag(const PointerEvent& event) override { BeginDrag.Emit(event); }
  void OnDrag(const PointerEvent& event) override { Drag.Emit(event); }
  void OnEndDrag(const PointerEvent& event) override { DragEnd.Emit(event); }

 private:
  Signal<PointerEvent> BeginDrag, Drag, DragEnd;
};

}  // namespace Zeph
