#pragma once

#include <map>
#include <string>

// Looks at the main thread every half millisecond while it is watched, and tells where it was: the innermost
// functions of the game, each with those that called it.
namespace sampler {

// The milliseconds that this thread has worked. Within a frame it only stops working when other programs have the
// processor.
double worked();

void start();  // begins to watch, and forgets what it has seen before
void stop();
void pause(bool paused);               // what happens now is no work of the game's
std::map<std::string, double> seen();  // milliseconds

}  // namespace sampler
