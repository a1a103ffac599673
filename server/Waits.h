#pragma once

namespace server {

// All that takes time here takes this long: as the tables say, or a fraction of it, at least a second.
int shortened(int seconds);
// How much faster time's work is done; 1 at first. The journeys' word is `do hurry 60`.
void hurry(int factor);

}  // namespace server
