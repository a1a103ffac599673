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

inline void fire(std::string_view event, engine::Object* payload = nullptr) {
    EventDispacher::getInstance()->dispatchEvent(event, payload);
}
// The value goes along in an `EventNormalData`; that of an enum, such as a `DialogType`, as its number.
void fire(std::string_view event, int value);
template <class Enum>
requires std::is_enum_v<Enum>
void fire(std::string_view event, Enum value) {
    fire(event, static_cast<int>(value));
}

// What named events carry beyond their name. A payload lives until the frame ends.
namespace EventTypes {

template <class T>
class Payload : public engine::Object {
public:
    static T* create() { return engine::make<T>(); }
    bool init() { return true; }
};

// Carries one number, such as a dialog's type.
class EventNormalData : public Payload<EventNormalData> {
public:
    static EventNormalData* create(int value = 0) {
        auto* data = Payload::create();
        data->value = value;
        return data;
    }
    int value = 0;
};

}  // namespace EventTypes
