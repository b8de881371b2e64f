#pragma once

#include "engine/base/signal.h"
#include "quest/event_data_banner_base.h"

namespace Zeph::GameEvent {

/// An event's banner, which tells what the player wants of it.
struct EventData : EventDataBannerBase {
  /// The banner was tapped, or its details were.
  engine::Signal<const EventData&> eventAsObservable, detailAsObservable;
};

}  // namespace Zeph::GameEvent
