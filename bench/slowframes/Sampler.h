#pragma once

#include <map>
#include <string>

// Looks at the main thread every half millisecond while it is watched, and tells where it was: the innermost
// functions of the game, each with those that called it.
namespace sampler {

// Milliseconds of this thread. It waits for nobody within a frame, except where other programs have the processor.
double worked();

void start();  // the watched stretch, with nothing seen yet
void stop();
void pause(bool paused);               // what happens now is no work of the game's
std::map<std::string, double> seen();  // milliseconds

}  // namespace sampler
