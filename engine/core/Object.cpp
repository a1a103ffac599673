#include "engine/core/Object.h"

#include <vector>

namespace engine {
namespace {

// Never destroyed: objects of static life release others while the program ends.
std::vector<const Object*>& pool() {
    static auto& objects = *new std::vector<const Object*>;
    return objects;
}

}  // namespace

void Lifeline::end() {
    delete this;
}

Object::~Object() {
    cutLifeline();
}

void Object::cutLifeline() const {
    Lifeline* line = std::exchange(lifeline_, nullptr);
    if (!line) return;
    line->object = nullptr;
    if (line->watchers == 0) delete line;
}

void Object::release() const {
    if (--refCount_ == 0) FramePool::add(this);
}

Lifeline* Object::lifeline() const {
    if (!lifeline_) lifeline_ = new Lifeline{const_cast<Object*>(this), 0};
    return lifeline_;
}

void FramePool::add(const Object* object) {
    if (object->pooled_) return;
    object->pooled_ = true;
    pool().push_back(object);
}

void FramePool::drain() {
    static std::vector<const Object*> batch;
    while (!pool().empty()) {
        batch.swap(pool());
        for (const Object* object : batch) {
            if (object->refCount_ > 0) {
                object->pooled_ = false;
                continue;
            }
            // The destructor may run any code, but nobody can reach the object any more. Holding it for a moment
            // there doesn't bring it back into the pool.
            object->cutLifeline();
            delete object;
        }
        batch.clear();
    }
}

}  // namespace engine
