#pragma once

#include <optional>

#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"

class MapItem;
struct tagBuilding_Client;
struct tagBuildingResource_Client;

// The image of a building: its picture by direction and level, its moving parts, and its flat form.
class MapItemImage : public BaseItemImage {
public:
    static MapItemImage* create(int itemType) { return makeImage<MapItemImage>(itemType); }
    bool init();

    void setSelected(bool selected) override;
    void reset() override;
    void setRotate(int direction) override;
    using BaseItemImage::setStatus;
    void setStatus(PelkoProtocol::ProduceState state, PelkoProtocol::HELPSTATE help, bool atHome,
                   bool helping) override;
    void setTopTipScale(float scale) override;
    void setImage() override;
    void setFlat(bool flat) override;
    void showMainImage(bool show) override;

    virtual void setMainImage(const std::string& path);
    virtual void setFlatImage();
    void settle();  // it is squashed for a moment, in a puff of dust
    virtual void setMainAni(bool play);
    virtual bool isAniShouldShow() { return !flat_; }
    virtual bool isAniPlay() { return false; }
    virtual void setOffsetByDir(int direction);
    virtual void playImmediatelyCompleteAni() {}
    virtual void playImmediatelyCompleteAniCallback() {}
    virtual void playFoisonAni() {}
    virtual void playFoisonAniCallback() {}
    virtual std::string _getBuildingImage();

protected:
    std::string hitRangeName() override;
    // A selected item has the menu over it, and the colour of its tiles says whether it may stay.
    virtual engine::Point menuPlace();
    virtual bool mayStay();
    virtual void announceSelection();
    // The tip that tells a building's name and worth.
    void showBuildingTip(bool alwaysWithLevel);

    MapItem* mapItem();
    const tagBuilding_Client* config();  // null without an item or its row
    int pictureDirection();              // mirrored items have pictures for the first one only
    int pictureLevel();                  // the mansion has pictures up to level 8
    bool isMansion();
    std::optional<float> pictureScale();  // none: nothing is known of this level
    // A moving part of the building, from building/ani. Its sprite is made when it is first needed.
    struct MovingPart {
        std::string animation;  // empty: none
        engine::Point place;
        bool additive = false;
        bool isOfBuilding = false;  // such as a mill's sails: it shows while nothing moves, too
    };
    void playPart(engine::Ref<engine::Sprite>& sprite, const MovingPart& part, float scale, bool play);

    engine::Ref<engine::Node> container_;  // main picture and moving parts, mirrored together
    engine::Ref<engine::Sprite> operationAni_, foisonAni_;
    engine::Ref<engine::Sprite> flatFrame_, flatImage_;
    PelkoProtocol::HELPSTATE help_{};
    bool atHome_ = false, helping_ = false;

private:
    engine::Point picturePlace(const tagBuildingResource_Client& place);
    void showPictures(bool show);
};
