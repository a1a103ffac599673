#pragma once

#include "engine/core/Node.h"

// Tells where a town's prosperity comes from.
class ProsperityTip : public engine::Node {
public:
    static ProsperityTip* getInstance();

    void show(engine::Node* anchor, bool ownTown);
    void close();
};
