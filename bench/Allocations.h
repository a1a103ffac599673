#pragma once

#include <benchmark/benchmark.h>

#include <atomic>

// Counts every `new` of the program.
extern std::atomic<int> allocations;

// Measures `work` and shows how often one round of it allocates.
inline void measure(benchmark::State& state, auto work) {
    const int before = allocations;
    for (auto _ : state) {
        work();
        benchmark::ClobberMemory();
    }
    state.counters["allocations"] = static_cast<double>(allocations - before) / state.iterations();
}
