#pragma once

#include <string_view>

#include "engine/core/Notifications.h"

// Named events, by which modules tell each other what happened. Delivered at once, on the main thread.
class EventDispacher : public engine::Object {
public:
    static EventDispacher* getInstance();

    using Handler = engine::Notifications::Handler;
    // A second subscription of the same target to the same name is ignored.
    void addEvent(engine::Object* target, Handler handler, std::string_view name);
    template <class T, class Base>
    void addEvent(T* target, void (Base::*method)(engine::Object*), std::string_view name) {
        addEvent(target, Handler(target, method), name);
    }
    void dispatchEvent(std::string_view name, engine::Object* payload = nullptr);
    void removeEvent(engine::Object* target, std::string_view name);
};
