#pragma once

#include <functional>
#include <vector>

// Does each part in a frame of its own, from the next one on. Together they would take longer than a frame has.
void oneAFrame(std::vector<std::function<void()>> parts);
