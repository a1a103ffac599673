#pragma once

namespace engine {

// The number of the frame that runs. What is started in a frame takes part from the next one on.
unsigned currentFrame();
// The time that all frames have taken, in seconds.
double currentTime();

}  // namespace engine
