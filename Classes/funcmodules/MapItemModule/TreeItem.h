#pragma once

#include "Classes/funcmodules/MapItemModule/ProducingItem.h"

// A tree that bears again and again: it is dry, is watered and grows in two steps, and is ripe.
class TreeItem : public ProducingItem {
public:
    void reset() override;
    void setStatus(PelkoProtocol::ProduceState status) override;
    void Grow() override;

    void Water() { setStatus(PelkoProtocol::STATE_TREE_GROWING); }
    void Harvest();                          // the fruits fall
    int getStage() const { return stage_; }  // 0 to 2, 2 is ripe
    int getNextStageLeftTime();              // updates the stage; returns the seconds since it began

private:
    int stage_ = 0;
};
