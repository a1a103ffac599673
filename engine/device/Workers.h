#pragma once

#include <functional>

namespace engine {

// Runs a job on another thread, eight at once. At its end the program waits for the jobs that are running, so a
// long one has to look at `leaving` now and then, and stop.
void work(std::function<void()> job);
// For what a frame will soon need, such as a picture: no transfer holds it up, and `waitForJobs` ignores it.
void workAside(std::function<void()> job);
// For headless games: their frames take no real time, so without waiting, pictures would come many frames late.
void waitForWorkAside();
bool leaving();
// When headless, the clock would run ahead of a transfer. So this waits until a job has something to tell, or for
// that many seconds.
void waitForJobs(float seconds);
// A job's report, run on the main thread.
void report(std::function<void()> function);

}  // namespace engine
