/*
 * Replaces the program's global new and delete by malloc and free, with a counter that measure
 * reads before and after its rounds.
 */
#include "bench/Allocations.h"

#include <cstdlib>
#include <new>

// Zero before any constructor of a global runs, so even the earliest allocations are counted
// correctly.
std::atomic<int> allocations;

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    // Ends the program instead of throwing std::bad_alloc, so callers never see a failure.
    std::abort();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
// The compiler may pick this sized form; free needs no size, so both forms do the same.
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}
