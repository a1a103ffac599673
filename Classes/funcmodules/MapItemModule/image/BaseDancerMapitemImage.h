#pragma once

#include "Classes/funcmodules/MapItemModule/image/BaseRoleItemImage.h"

struct tagAvatarAttr_Client;

// A figure in the outfit that a player wears, as soon as that is known.
class BaseDancerMapitemImage : public BaseRoleItemImage {
public:
    static BaseDancerMapitemImage* create(int itemType) { return makeImage<BaseDancerMapitemImage>(itemType); }

    using BaseRoleItemImage::setResID;
    void setResID(int avatarId, int gender);
    void setResIDByUid(uint64_t uid);
    uint64_t uid() const { return uid_; }
    void reset() override;

protected:
    std::string _getResName() override;
    float _getImgScale() override { return 0.6896551f; }
    float _getRoleResOffsetY() override { return -36; }
    engine::Blend blend() override;
    virtual void outfitKnown() {}  // after `setResIDByUid`
    virtual float extraSpeed() const { return 0; }
    const tagAvatarAttr_Client* outfit() const;  // null when he wears none
    int gender() const { return gender_; }

private:
    bool takeOutfit();
    void playersCame(engine::Object*);

    int gender_ = 0;
    uint64_t uid_ = 0;
};
