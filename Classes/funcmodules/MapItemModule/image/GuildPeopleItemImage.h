/*
 * Declares a guild member's figure that can't be dragged and that adds a name sign, a shadow and a
 * star to the dancer it derives from. The sprites are held as counted references and checked for
 * null before use, since they exist only after `setImage` or `startStarEffect`.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"
#include "data/tables/Social.records.h"

class GuildPeopleItem;
class HeadItem;

// A figure of the guild's scene: a tap opens its menu.
class GuildPeopleItemImage : public BaseDancerMapitemImage {
public:
    static GuildPeopleItemImage* create(int itemType) { return makeImage<GuildPeopleItemImage>(itemType); }
    GuildPeopleItemImage();
    ~GuildPeopleItemImage() override;

    void setSelected(bool selected) override;
    bool canDrag() override { return false; }
    void setImage() override;
    void showTopTips(bool show) override;
    void reset() override;

    void setSpeActionImage(const tagAvartarActionInfo& action);  // from the next `setImage` on
    void startStarEffect(bool isActing, int kind);
    void stopStarEffect();
    void updatePeopleTitle();
    bool canPairUp() const;  // with the player: both wear the same
    engine::Point getPosByHead() { return position() + engine::Point{0, 200}; }

protected:
    std::string _getResName() override;
    std::string _getAniRes(const std::string& name) override;
    float _getRoleResOffsetY() override { return -15; }
    float extraSpeed() const override { return 1; }
    void outfitKnown() override;

private:
    GuildPeopleItem* member();
    // True for the player's own figure, which offers no pairing and has a menu only during an
    // action.
    bool isOwn() const;
    void showMenu(bool canAct);
    void showAction();
    void updateTip();

    engine::Ref<HeadItem> head_;
    engine::Ref<engine::Sprite> shadow_, star_;
    // An id of 0 means no action; `showAction` then leaves the standing figure.
    tagAvartarActionInfo action_{};
    // True while the sign shows the best man or woman; not set for a star on an acting figure.
    bool shines_ = false;
};
