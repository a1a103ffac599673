#pragma once

#include <functional>
#include <vector>

// Does each part in a frame of its own, from the next one on, because together they would make one frame too long.
void oneAFrame(std::vector<std::function<void()>> parts);
