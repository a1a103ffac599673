#pragma once

namespace engine {

// Frames a second and draw calls a frame, in the lower left corner.
void drawStatistics(int drawCalls);

}  // namespace engine
