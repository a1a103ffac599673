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

Object::~Object() {
    if (!lifeline_) return;
    lifeline_->object = nullptr;
    if (lifeline_->watchers == 0) delete lifeline_;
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
            object->pooled_ = false;
            if (object->refCount_ == 0) delete object;
        }
        batch.clear();
    }
}

}  // namespace engine
