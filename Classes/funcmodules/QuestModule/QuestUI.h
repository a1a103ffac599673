#pragma once

#include "engine/core/Layer.h"

// The column of quest icons beside the HUD.
class QuestUI : public engine::Layer {
public:
    static QuestUI* create() { return engine::make<QuestUI>(); }

    void showTableView(bool show);
};
