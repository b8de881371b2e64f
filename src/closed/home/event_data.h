#pragma once

#include "closed/home/event_data_banner_base.h"
#include "engine/base/signal.h"

namespace Zeph::GameEvent {

/// An event with its banner, which tells its taps.
struct EventData : EventDataBannerBase {
  /// The banner was tapped, or its details were.
  engine::Signal<const EventData&> eventAsObservable, detailAsObservable;
};

}  // namespace Zeph::GameEvent
