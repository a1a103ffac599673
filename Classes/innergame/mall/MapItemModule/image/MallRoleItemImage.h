#pragma once

#include <string>
#include <vector>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/innergame/mall/MapItemModule/image/MallMapItemImage.h"
#include "engine/core/Layer.h"

class CustomerTopTip;
class LayoutUI;
class MallRoleItem;

enum MALL_ROLE_ACTION {
    MALL_ROLE_NONE = 0,
    MALL_ROLE_STAND = 1,
    MALL_ROLE_WALK = 2,
    MALL_ROLE_PAY = 3,
    MALL_ROLE_TAKE = 4,
    MALL_ROLE_THROW = 5,  // angry
    MALL_ROLE_MAKE_MONEY = 6,
};

// A person. His point on the map is the front corner of his tile.
class MallRoleItemImage : public MallBaseItemImage {
public:
    bool init(MallRoleItem* role);

    void setDirection(int direction) override;
    void setAction(MALL_ROLE_ACTION action);
    void setResScale(int percent) { resScale_ = percent; }
    virtual void updateMainImg(bool force);
    virtual void setTopTipScale(float) {}
    void setAnimationSpeed(bool fast);

    void move(engine::Point place) override;  // he is there at once
    void glideTo(engine::Point place);        // he is there when his controller's next tick comes
    engine::Point place() const { return place_; }
    void onFrame(float dt) override;

protected:
    struct Move {
        const char* animation;  // null: his animation doesn't change
        bool isFlipped = false;
    };
    virtual Move moveOf(MALL_ROLE_ACTION action) const = 0;
    // Whether the animation always runs as fast as its file says.
    virtual bool keepsItsPace() const { return false; }
    virtual float _getRoleResOffsetY() const { return 0; }

private:
    engine::Weak<MallRoleItem> role_;
    engine::Weak<engine::Sprite> figure_;
    std::string playing_;
    engine::Point place_;
    float glideTime_ = 0;
    MALL_ROLE_ACTION action_ = MALL_ROLE_NONE;
    int resScale_ = 100;
    float frameTime_ = 0.033f;
};

class MallCustomerItemImage : public MallRoleItemImage, public LayoutOwner {
public:
    static const LayoutBinding layout;  // shows the goods that he has just bought
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallCustomerItemImage* create(MallRoleItem* role);
    MallCustomerItemImage();
    ~MallCustomerItemImage() override;
    void setData(const std::vector<int>& goodsTypes, int demand);  // what the bubble shows
    void setDemandValue(int goodsId, int demandLeft);              // has just bought some
    void playHeartEffect();
    void setTopTipScale(float scale) override;

protected:
    Move moveOf(MALL_ROLE_ACTION action) const override;
    float _getRoleResOffsetY() const override { return -3; }

private:
    void showPurchase(int goodsId);
    void showHappyAni();

    engine::Ref<CustomerTopTip> topTip_;
    engine::Weak<LayoutUI> purchase_;
    engine::Weak<engine::Node> iconHolder;
    int demand_ = 0;
};

class MallBossItemImage : public MallCustomerItemImage {
public:
    static MallBossItemImage* create(MallRoleItem* role);
};

class MallStaffItemImage : public MallRoleItemImage {
public:
    static MallStaffItemImage* create(MallRoleItem* role);

protected:
    Move moveOf(MALL_ROLE_ACTION action) const override;
    bool keepsItsPace() const override { return true; }
};
