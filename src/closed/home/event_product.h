#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class RowPicture;
struct EventDataBannerBase;

/// A banner in a list, with the time that is left. Whoever lists it hears its taps, and those on its details:
///
///   <use template="devtools/EventBanner"/>
class EventProduct : public Component {
 public:
  Ref<Label> timeText;
  Ref<RowPicture> banner;
  Ref<Button> btnDetail;

  void SetData(const EventDataBannerBase& event);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
