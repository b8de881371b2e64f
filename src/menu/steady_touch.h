#pragma once

namespace Zeph {

class BaseContentPage;

/// How far a finger moves before it drags a long list, so that an unsteady one still hits a row.
inline constexpr float PIXEL_DRAG_THRESHOLD = 30;

/// Raises the drag threshold as long as the page lives.
void SteadyTouch(BaseContentPage& page);

}  // namespace Zeph
