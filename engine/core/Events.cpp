/*
 * Passes named events on to the shared `Notifications`, which holds the subscriptions; a number is
 * first wrapped in an `EventNormalData`.
 */
#include "engine/core/Events.h"

#include "engine/core/Singleton.h"

using engine::Notifications;

EventDispacher* EventDispacher::getInstance() {
    return singleton<EventDispacher>();
}

void EventDispacher::addEvent(engine::Object* target, Handler handler, std::string_view name) {
    Notifications::get().add(target, std::move(handler), name);
}

void EventDispacher::dispatchEvent(std::string_view name, engine::Object* payload) {
    Notifications::get().post(name, payload);
}

void EventDispacher::removeEvent(engine::Object* target, std::string_view name) {
    Notifications::get().remove(target, name);
}

void fire(std::string_view event, int value) {
    // The payload is a pointer, so this calls the overload for objects, not itself.
    fire(event, EventTypes::EventNormalData::create(value));
}
