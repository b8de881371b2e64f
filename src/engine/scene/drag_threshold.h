#pragma once

namespace engine {

/// How far a finger moves before it drags instead of tapping, in units. A page whose rows an unsteady finger shall hit
/// may ask for more, and gives it back.
inline float dragThreshold = 10;

}  // namespace engine
