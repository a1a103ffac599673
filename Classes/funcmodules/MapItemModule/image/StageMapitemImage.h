#pragma once

#include <vector>

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MapItemModule/StageItem.h"
#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"

struct tagBuildingResource_Client;
struct tagPictureAni;

enum StageFloor { STAGE_FLOOR_NONE = -1, STAGE_FLOOR_DEFAULT = 1, STAGE_FLOOR_SKIN = 2 };

// The dancing stage in its skin, with the tour terminal's floor beside it, and those who dance there.
class StageMapitemImage : public BaseItemImage {
public:
    static StageMapitemImage* create(int itemType) { return makeImage<StageMapitemImage>(itemType); }

    void reset() override;
    bool isInImage(engine::Point point) override;
    void setTopTipScale(float scale) override;
    void setImage() override;
    bool isTopTipShowing() override;
    void startTimer() override;
    void stopTimer() override;
    void showTopTips(bool show) override;
    void setFlat(bool flat) override;

    virtual void setMainImage(const std::string& path);
    virtual void setOffsetByDir(int direction);
    virtual void setMainAni(bool play);
    virtual bool isAniPlay() { return true; }
    using BaseItemImage::setStatus;
    virtual void setStatus(StageItemStatus status, bool ownTown, uint64_t dancerUid, bool hasPassword);

    void addDancer(engine::Node* dancer);
    void removeDancer(engine::Node* dancer);
    void setBottomImage(int floor);  // a StageFloor, once the stage has its picture

    // Remembers the dancer whom the player has looked at: above the player's own stage, the balloon with his head
    // isn't shown any more. 0 forgets him.
    static void setDancerUidForTipShowing(uint64_t uid) { m_hasClickedPlayerUid = uid; }
    // Whether the last touch was on the terminal's floor. Only while no tours start there.
    bool isFloorTouched() const { return floorTouched_; }
    void showOpenTourTip();

private:
    StageItem* item() { return static_cast<StageItem*>(getBaseItem()); }
    const tagBuildingResource_Client* place();
    float pictureScale();
    engine::Point onPicture(engine::Point point) const;
    void removeFloor();
    void showSkinFloor();
    void playOnFloor(const tagPictureAni& part);
    void tick();

    static uint64_t m_hasClickedPlayerUid;
    engine::Ref<TopTip> topTip_;
    engine::Ref<engine::Sprite> floor_;
    std::vector<engine::Ref<engine::Sprite>> floorAnis_;
    Timer timer_;
    int floorKind_ = STAGE_FLOOR_NONE;
    bool floorTouched_ = false;
};
