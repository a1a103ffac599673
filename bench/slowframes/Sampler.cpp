/*
 * Samples where a thread spends its processor time. A timer sends a signal to the thread, and the
 * handler stores the raw call stack and the time worked since the last signal in a fixed array.
 * Names are looked up only later, in seen(), as that allocates memory, which a signal handler must
 * not do. The order is start(), stop(), seen(); pause() may come in between.
 */
#include "bench/slowframes/Sampler.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <signal.h>
#include <time.h>
#include <unistd.h>

#include <cstdlib>
#include <string_view>
#include <unordered_map>

namespace sampler {
namespace {

constexpr int interval = 500'000;  // ns
// At two samples per millisecond the array lasts for about a second. Later samples are dropped.
constexpr int deepest = 60, mostSamples = 2000;

struct Sample {
    void* calls[deepest];
    int depth;
    double worked;  // ms that the thread has worked since the last sample
};
Sample samples[mostSamples];
volatile sig_atomic_t count = 0, isPaused = 0;

double lastWorked = 0;

// The time is booked even when no sample is kept. Otherwise the first sample after a pause would
// be charged with all of the pause.
void look(int) {
    const double now = worked(), since = now - lastWorked;
    lastWorked = now;
    if (isPaused || count == mostSamples) return;
    Sample& sample = samples[count];
    sample.worked = since;
    sample.depth = backtrace(sample.calls, deepest);
    // Counted last, when the sample is complete.
    count = count + 1;
}

timer_t makeTimer() {
    void* warmUp[1];
    backtrace(warmUp, 1);  // the first call loads a library, which isn't allowed in a signal's handler
    struct sigaction action {};
    action.sa_handler = look;
    action.sa_flags = SA_RESTART;
    sigaction(SIGPROF, &action, nullptr);
    sigevent event{};
    // The signal has to reach this very thread. One sent to the process could interrupt any other
    // thread, and its stack would be recorded instead.
    event.sigev_notify = SIGEV_THREAD_ID;
    event.sigev_signo = SIGPROF;
    event._sigev_un._tid = gettid();
    timer_t timer;
    if (timer_create(CLOCK_MONOTONIC, &event, &timer)) std::abort();
    return timer;
}

void setTimer(long nanoseconds) {
    // Made once, by the first call, so the timer stays tied to the thread that called start()
    // first.
    static const timer_t timer = makeTimer();
    // The first pair is the period, the second the time until the first signal. Zero in the second
    // stops the timer. The seconds are 0, so the nanoseconds must stay below a billion.
    const itimerspec times{{0, nanoseconds}, {0, nanoseconds}};
    timer_settime(timer, 0, &times, nullptr);
}

// A function's name without its arguments; empty for functions that aren't the game's.
std::string findName(void* call) {
    Dl_info info;
    if (!dladdr(call, &info) || !info.dli_sname || !std::string_view(info.dli_fname).ends_with("libgame.so"))
        return {};
    // Null for names that aren't C++, which are then used as they are. The buffer comes from
    // malloc, hence free.
    char* const plain = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, nullptr);
    const std::string name = plain ? plain : info.dli_sname;
    std::free(plain);
    return name.starts_with("std::") || name.starts_with("void std::") ? "" : name.substr(0, name.find('('));
}

// Keeps each answer, also the empty ones, since the same addresses turn up in sample after sample.
const std::string& nameOf(void* call) {
    static std::unordered_map<void*, std::string> names;
    const auto [name, isNew] = names.try_emplace(call);
    if (isNew) name->second = findName(call);
    return name->second;
}

// Joins up to five names, the innermost first. Nameless calls are skipped and repeated neighbours
// count once: the calls a, a, a nameless one and b give "a < b".
std::string placeOf(const Sample& sample) {
    constexpr int mostNames = 5;
    std::string place, last;
    for (int i = 0, names = 0; i < sample.depth && names < mostNames; ++i) {
        const std::string& name = nameOf(sample.calls[i]);
        if (name.empty() || name == last) continue;
        place += (place.empty() ? "" : " < ") + name;
        last = name;
        ++names;
    }
    return place.empty() ? "elsewhere" : place;
}

}  // namespace

double worked() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

void start() {
    count = 0;
    lastWorked = worked();
    setTimer(interval);
}

void stop() {
    setTimer(0);
}

void pause(bool paused) {
    isPaused = paused;
}

// To be called after stop(), or the handler could still add samples during the loop.
std::map<std::string, double> seen() {
    std::map<std::string, double> places;
    for (int i = 0; i < count; ++i) places[placeOf(samples[i])] += samples[i].worked;
    return places;
}

}  // namespace sampler
