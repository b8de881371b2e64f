/*
 * Thins out a button's clicks; the interval is divided by 1000 to give seconds.
 */
#include "unplayed/widgets/button_extension.h"

#include "engine/widgets/button.h"
#include "ui/input/ui_constants.h"

namespace Zeph {

Stream<> ButtonExtension::OnClickAsObservableAndInterval(Button& button) {
  return Stream<>(button.clicked).ThrottleFirst(UIConstants::TAP_INTERVAL / 1000.0);
}

}  // namespace Zeph
