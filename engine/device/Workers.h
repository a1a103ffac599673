#pragma once

#include <functional>

namespace engine {

// Jobs on threads of their own, eight at once. They end before the program's libraries do: a long job looks at
// `leaving` now and then.
void work(std::function<void()> job);
// For what a frame will soon need, such as a picture: no transfer holds it up, and `waitForJobs` ignores it.
void workAside(std::function<void()> job);
void waitForWorkAside();  // headless, where a frame takes no time and what they bring would come late
bool leaving();
// When headless, the clock would run ahead of a transfer. So this waits until a job has something to tell, or for
// that many seconds.
void waitForJobs(float seconds);
// A job's report, run on the main thread.
void report(std::function<void()> function);

}  // namespace engine
