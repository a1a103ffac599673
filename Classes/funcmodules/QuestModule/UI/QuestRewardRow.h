#pragma once

#include <array>

#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Label.h"

struct tagQuest_Client;

// What a quest brings: up to three things, each with its icon and how much of it.
class QuestRewardRow {
public:
    struct Place {
        engine::Node* holder;
        engine::Label* count;
    };
    void show(const tagQuest_Client& quest, const std::array<Place, 3>& places);

private:
    std::array<ItemIcon, 3> icons_;
};
