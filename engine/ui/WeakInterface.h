#pragma once

#include "engine/core/Object.h"

namespace engine {

// Points at an interface without holding the object that implements it. If that is an `Object`, it reads null once
// the object is gone.
template <class T>
class WeakInterface {
public:
    WeakInterface(T* face = nullptr) : face_(face), owner_(dynamic_cast<Object*>(face)), counted_(owner_) {}

    T* get() const { return counted_ && !owner_ ? nullptr : face_; }
    T* operator->() const { return get(); }
    operator T*() const { return get(); }

private:
    T* face_;
    Weak<Object> owner_;
    bool counted_;
};

}  // namespace engine
