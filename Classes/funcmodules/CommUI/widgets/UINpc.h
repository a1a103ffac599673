#pragma once

#include "engine/draw/Sprite.h"

// The portrait of a person, who talks and blinks.
class UINpc : public engine::Sprite {
public:
    static UINpc* create() { return engine::make<UINpc>(); }

    void setNpcId(int id);
    void startTalk();
    void startBlink();
};
