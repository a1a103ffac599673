#pragma once

#include <string_view>

#include "engine/core/Object.h"

namespace engine {

// Named notices, delivered at once to those who had subscribed when the notice came, in their order.
class Notifications {
public:
    static Notifications& get();
    using Handler = Callback<Object*>;

    // A target hears a name once only: if it is added a second time, the first handler stays.
    void add(Object* target, Handler handler, std::string_view name);
    void remove(Object* target, std::string_view name);
    void removeAll(Object* target);
    void post(std::string_view name, Object* payload = nullptr);

    // Hears every name that is posted; for tests and journeys.
    using Listener = std::function<void(std::string_view name)>;
    void setListener(Listener listener);

private:
    struct State;
    Notifications();
    State& state_;
};

}  // namespace engine
