#pragma once

#include "engine/core/Object.h"

// While the player places and edits buildings, the town shows its tiles, and nothing else gets in the way.
class MapItemStatusController : public engine::Object {
public:
    MapItemStatusController();
    static bool isEditing(int status);

private:
    void statusChanged(engine::Object* payload);
};
