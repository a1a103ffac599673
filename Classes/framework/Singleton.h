#pragma once

#include "engine/core/Object.h"

// The one object of a class, made at the first call and kept for the life of the process. The pointer stands
// before `Init`, or the class's own first step, runs, since what that makes may ask for it.
template <class T>
T* singleton(bool (T::*firstStep)() = nullptr) {
    static T* instance = nullptr;
    if (instance) return instance;
    instance = new T;
    if constexpr (std::is_base_of_v<engine::Object, T>) instance->retain();
    if constexpr (requires { instance->Init(); }) instance->Init();
    if (firstStep) (instance->*firstStep)();
    return instance;
}

// What its owner keeps for good, a window for instance, made when it is first needed.
template <class T>
T* madeOnce(engine::Ref<T>& kept) {
    if (!kept) kept = new T;
    return kept;
}
