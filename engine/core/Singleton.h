#pragma once

#include "engine/core/Object.h"

// The one object of a class, made at the first call and kept for the life of the process. The pointer is set
// before `Init`, or the class's other first step, runs, because that may itself ask for the object.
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

// For an object that its owner keeps for good, such as a window: it is made when it is first needed.
template <class T>
T* madeOnce(engine::Ref<T>& kept) {
    if (!kept) kept = new T;
    return kept;
}
