#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

class Object;

// Tells `Weak` pointers whether their object still lives.
struct Lifeline {
    Object* object;
    int watchers;

    void leave() {
        if (--watchers == 0 && !object) end();
    }

private:
    void end();  // not inline, or compilers warn of a use after `delete` that can't happen
};

// The base class of nodes, managers, message handlers and event payloads. It counts who holds the object.
//
// An object that loses its last `Ref` still lives until the frame ends, and stays alive if it is held again by
// then. So code may remove or free itself, its owner or its whole tree while it runs. Main thread only.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    int refCount() const { return refCount_; }

    void retain() const { ++refCount_; }
    void release() const;
    Lifeline* lifeline() const;

private:
    friend class FramePool;
    void cutLifeline() const;

    mutable Lifeline* lifeline_ = nullptr;
    mutable int refCount_ = 0;
    mutable bool pooled_ = false;
};

// What nobody holds at the end of the frame is destroyed there.
class FramePool {
public:
    static void add(const Object* object);
    // Destroys what nobody holds, then what only that held, until nothing is left to destroy.
    static void drain();
};

// Holds an object.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) { retain(); }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}
    ~Ref() { release(); }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    operator T*() const { return object_; }

private:
    void retain() {
        if (object_) object_->retain();
    }
    void release() {
        if (object_) object_->release();
    }

    T* object_ = nullptr;
};

// Points at an object without holding it; reads null once the object is destroyed.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : object_(object), line_(object ? object->lifeline() : nullptr) { watch(); }
    Weak(const Ref<T>& object) : Weak(object.get()) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Weak(const Weak<U>& other) : Weak(other.get()) {}
    Weak(const Weak& other) : object_(other.object_), line_(other.line_) { watch(); }
    Weak(Weak&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), line_(std::exchange(other.line_, nullptr)) {}
    ~Weak() { leave(); }
    Weak& operator=(Weak other) noexcept {
        std::swap(object_, other.object_);
        std::swap(line_, other.line_);
        return *this;
    }

    T* get() const { return line_ && line_->object ? object_ : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator T*() const { return get(); }

private:
    void watch() {
        if (line_) ++line_->watchers;
    }
    void leave() {
        if (line_) line_->leave();
    }

    T* object_ = nullptr;
    Lifeline* line_ = nullptr;
};

// Makes an object that lives until the end of the frame unless somebody holds it or adds it to a tree; null when
// its `init` returns false. The usual body of a class's static `create`.
template <class T, class... Arguments>
T* make(Arguments&&... arguments) {
    T* object = new T;
    FramePool::add(object);
    return object->init(std::forward<Arguments>(arguments)...) ? object : nullptr;
}

// A function, or a member function of an object that it does not hold: once the object is gone, nothing is called.
// The member function may leave out the arguments that it has no use for.
template <class... Arguments>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class F>
    requires(std::is_invocable_v<F&, Arguments...> && !std::is_same_v<std::decay_t<F>, Callback>)
        Callback(F function)
        : function_(std::make_shared<Function>(std::move(function))) {}
    template <class T, class Base>
    requires std::is_base_of_v<Base, T> Callback(T* target, void (Base::*method)(Arguments...))
        : Callback([target, method](Arguments... arguments) { (target->*method)(arguments...); }) {
        aimAt(target);
    }
    template <class T, class Base>
    requires(std::is_base_of_v<Base, T> && sizeof...(Arguments) > 0) Callback(T* target, void (Base::*method)())
        : Callback([target, method](Arguments...) { (target->*method)(); }) {
        aimAt(target);
    }

    // A function that is only called while that object lives.
    template <class F>
    requires(std::is_invocable_v<F&, Arguments...> && !std::is_member_pointer_v<F>)
        Callback(Object* target, F function)
        : Callback(std::move(function)) {
        aimAt(target);
    }

    explicit operator bool() const { return function_ && (!aimed_ || target_.get()); }
    Object* target() const { return target_; }

    void operator()(Arguments... arguments) const {
        if (!*this) return;
        // The call may free its owner, this callback included.
        const Ref<Object> held = target_.get();
        const auto function = function_;
        (*function)(arguments...);
    }

private:
    using Function = std::function<void(Arguments...)>;

    void aimAt(Object* target) {
        target_ = target;
        aimed_ = true;
        if (!target) function_ = nullptr;
    }

    std::shared_ptr<const Function> function_;
    Weak<Object> target_;
    bool aimed_ = false;
};

}  // namespace engine
