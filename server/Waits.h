#pragma once

namespace server {

// How long something takes here: as long as the tables say, or a fraction of it, but at least a second.
int shortened(int seconds);
// Makes all waits that many times shorter; the factor is 1 at first. The journeys' word is `do hurry 60`.
void hurry(int factor);

}  // namespace server
