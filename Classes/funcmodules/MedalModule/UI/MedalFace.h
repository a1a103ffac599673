#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/funcmodules/MedalModule/Medals.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

struct tagMedal_Client;

// What a medal looks like: metal by its grade, grey while it isn't complete.
struct MedalFace {
    engine::Node* metals[4];
    engine::Node* masks[4];
    engine::Node* iconHolder;
    engine::Label* title;

    // Returns the medal's row. If there is none, it returns null and changes nothing.
    const tagMedal_Client* show(const Medal_Info& medal) const;
};
