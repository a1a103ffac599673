#pragma once

#include "engine/core/Singleton.h"

// For an object that its owner keeps for good, such as a window: it is made when it is first needed.
template <class T>
T* madeOnce(engine::Ref<T>& kept) {
    if (!kept) kept = new T;
    return kept;
}
