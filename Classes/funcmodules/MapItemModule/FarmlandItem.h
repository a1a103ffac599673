#pragma once

#include "Classes/funcmodules/MapItemModule/ProducingItem.h"

// A field: sown, watered, growing in three steps, harvested.
class FarmlandItem : public ProducingItem {
public:
    static FarmlandItem* create(int viewType);

    void reset() override;
    void onClick() override;
    void processClick() override;
    void initController(int viewType) override;
    void passivate() override;
    void setClicked(bool clicked) override;
    void setStatus(PelkoProtocol::ProduceState status) override;
    const tagBuilding_Client* getConfig() override;  // the crop's, once there is one
    void playImmediatelyCompleteAni() override;
    void playFoisonAni() override;
    void Grow() override;

    // Sets the crop and its time as the server has sent them.
    void setCrop(int cropId, int leftSeconds);  // `leftSeconds` below 1 stands for the crop's whole time
    void PlantSeed(int cropId);
    void Water() { setStatus(PelkoProtocol::STATE_FIELD_GROWING); }
    void Harvest() { setStatus(PelkoProtocol::STATE_FIELD_EMPTY); }

    int getCropID() const { return crop_; }      // 0: nothing grows
    int getCropStage() const { return stage_; }  // 0 to 3, 3 is ripe
    int getNextStageLeftTime();                  // updates the stage; returns the seconds since it began

private:
    void sow();

    static ObjectPool<FarmlandItem>& m_gItemPool;
    int crop_ = 0, stage_ = 0;
};
