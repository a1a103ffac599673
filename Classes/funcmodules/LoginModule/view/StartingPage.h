#pragma once

#include "engine/core/Layer.h"

// The opening comic, which an account sees once.
class StartingPage : public engine::Layer {
public:
    static StartingPage* getInstance();
    void show();
};
