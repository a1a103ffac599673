/*
 * Keeps handlers by target and name and calls those of a posted name in the order of adding.
 * Targets are held weakly, so a subscription does not keep its object alive. `post` works on a
 * copy of the matching entries, so handlers may subscribe, unsubscribe or post again.
 */
#include "engine/core/Notifications.h"

#include <string>
#include <vector>

namespace engine {
namespace {

struct Observer {
    Weak<Object> target;
    Notifications::Handler handler;
    std::string name;
};

}  // namespace

struct Notifications::State {
    std::vector<Observer> observers;
    Listener listener;
};

// The state is not freed, so objects destroyed at the end of the program can still unsubscribe.
Notifications::Notifications() : state_(*new State) {}

Notifications& Notifications::get() {
    static Notifications notifications;
    return notifications;
}

void Notifications::add(Object* target, Handler handler, std::string_view name) {
    auto& observers = state_.observers;
    // Entries of dead targets are dropped here; until then `post` skips them.
    std::erase_if(observers, [](const Observer& observer) { return !observer.target; });
    for (auto& observer : observers) {
        if (observer.target.get() == target && observer.name == name) return;
    }
    observers.push_back({target, std::move(handler), std::string(name)});
}

void Notifications::remove(Object* target, std::string_view name) {
    std::erase_if(state_.observers, [&](const Observer& observer) {
        return observer.target.get() == target && observer.name == name;
    });
}

void Notifications::removeAll(Object* target) {
    std::erase_if(state_.observers, [&](const Observer& observer) { return observer.target.get() == target; });
}

void Notifications::post(std::string_view name, Object* payload) {
    // Holds the payload until the last handler has returned, even if one drops it.
    const Ref<Object> heldPayload = payload;
    // The targets live until everybody has been told, also those that unsubscribe meanwhile.
    std::vector<std::pair<Ref<Object>, Handler>> present;
    for (auto& observer : state_.observers) {
        if (observer.name == name && observer.target)
            present.emplace_back(observer.target.get(), observer.handler);
    }
    // Told before the handlers, and also when nobody has subscribed to the name.
    if (state_.listener) state_.listener(name);
    for (auto& [target, handler] : present) handler(payload);
}

void Notifications::setListener(Listener listener) {
    state_.listener = std::move(listener);
}

}  // namespace engine
