#pragma once

#include <span>

#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/MapItemModule/BaseItem.h"
#include "protocol/Town.records.h"

class StageDancerItem;
class StageMapitemImage;
struct tagBuilding_Client;

enum StageItemStatus {
    STAGE_EMPTY = 0,
    STAGE_DANCING = 1,
    STAGE_DONE = 2,  // danced to the end; his share waits for the stage's owner
};

// The dancing stage beside a town: its owner, and whoever dances with him.
class StageItem : public BaseItem {
public:
    static StageItem* create(int viewType);
    StageItem();
    ~StageItem() override;

    // Of the dancers only the first one counts.
    void setData(uint64_t ownerUid, int stageId, const tagBuilding_Client* row, int password, bool visited,
                 std::span<const PelkoProtocol::DancingInfo> dancers);
    void updateDancerData(const PelkoProtocol::DancingInfo& dancer);  // all 0: nobody
    const PelkoProtocol::DancingInfo& getDancingInfo();               // as it stands this second
    StageItemStatus getStatus();
    void updateDancers();   // shows who stands there, and the balloon that fits
    void updateLeftTime();  // called once a second
    void RefreshStageSkin(int stageId);
    void setPosition(engine::Point tile);

    uint64_t getOwnerUid() const { return ownerUid_; }
    int getPassword() const { return password_; }  // 0 none, -1 one that the visitor has to know
    void setPassword(int password) { password_ = password; }
    virtual const tagBuilding_Client* getConfig();
    virtual bool getFlat() { return flat_; }

    void reset() override;
    void onClick() override;
    void onVisitorClick() override;
    void setFlat(bool flat) override;
    void initController(int viewType) override;
    void showTopTips(bool show) override;

private:
    StageMapitemImage* image() const;
    bool isOpen();  // always when visited; at home, once the player's level is high enough
    void tellStatus();
    void placeFigures();
    void place(engine::Ref<StageDancerItem>& figure, uint64_t uid, engine::Point at);
    void removeFigures();

    uint64_t ownerUid_ = 0;
    int password_ = 0;
    bool visited_ = false, showsTip_ = true;
    PelkoProtocol::DancingInfo dancer_;
    Countdown left_;
    engine::Ref<StageDancerItem> owner_, partner_;
};
