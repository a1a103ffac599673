#pragma once

#include <vector>

#include "Classes/innergame/mall/MapItemModule/image/MallMapItemImage.h"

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

// A person.
class MallRoleItemImage : public MallBaseItemImage {
public:
    bool init(MallRoleItem* role);
    MallRoleItem* getRole() const { return role_; }  // null once he is gone

    void setAction(MALL_ROLE_ACTION action) { action_ = action; }
    MALL_ROLE_ACTION getAction() const { return action_; }
    void setResScale(int percent) { resScale_ = percent; }
    virtual void updateMainImg(bool /*force*/) {}
    virtual void setTopTipScale(float) {}
    void setAnimationSpeed(bool fast);

protected:
    int resScale_ = 100;

private:
    engine::Weak<MallRoleItem> role_;
    MALL_ROLE_ACTION action_ = MALL_ROLE_NONE;
};

class MallCustomerItemImage : public MallRoleItemImage {
public:
    static MallCustomerItemImage* create(MallRoleItem* role);
    void setData(const std::vector<int>& goodsTypes, int demand);  // what the bubble shows
    void setDemandValue(int goodsId, int demandLeft);              // has just bought some
    void playHeartEffect();
};

class MallBossItemImage : public MallCustomerItemImage {
public:
    static MallBossItemImage* create(MallRoleItem* role);
};

class MallStaffItemImage : public MallRoleItemImage {
public:
    static MallStaffItemImage* create(MallRoleItem* role);
};
