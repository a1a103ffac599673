/*
 * Declares the people who walk through the mall or stand at its till. The base class holds the
 * picture, the speed, the progress along a path and the pause; the subclasses override `pause` and
 * `resume` to fill the pauses with buying or collecting money. A caller checks `isPausing` before
 * each step, because `walk` doesn't look at it.
 */
#pragma once

#include <deque>

#include "Classes/innergame/mall/MapItemModule/image/MallRoleItemImage.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"

// A person. His controller calls `walk`, or `updatePause` while he pauses, once a tick of 0.1 s.
class MallRoleItem : public MallBaseItem {
public:
    ~MallRoleItem() override;
    // Needs the picture that `init` stores, and uses it unchecked.
    void setData(int seq, int id, engine::Point tile, int direction);
    MallRoleItemImage* getImage() const { return image_; }
    void setSpeed(float pointsATick) { speed_ = pointsATick; }
    void setRoleAction(MALL_ROLE_ACTION action);

    virtual void start();
    virtual void stop();
    bool isActive() const { return isActive_; }
    int getPathIndex() const { return pathIndex_; }
    // The index of the tile last reached, kept by the caller: `walk` reads tiles only from its
    // arguments and doesn't advance it.
    void setPathIndex(int index) { pathIndex_ = index; }
    bool walk(engine::Point from, engine::Point to);  // true on arrival
    bool walk(engine::Point to);

    virtual void pause(int ticks) { pause_ = ticks; }
    virtual void resume() { pause_ = 0; }
    bool isPausing() const { return pause_ > 0; }
    // Counts down one tick, and calls `resume` at the end of the pause.
    void updatePause();

protected:
    bool init(MallRoleItemImage* image);
    void face(int direction);
    void dress(int pictureId, int scale);

private:
    // Shared with the map layer, which shows it.
    engine::Ref<MallRoleItemImage> image_;
    float speed_ = 5;
    int pathIndex_ = 0, pause_ = 0;
    bool isActive_ = false;
};

class MallCustomerItem : public MallRoleItem {
public:
    static MallCustomerItem* create() { return engine::make<MallCustomerItem>(); }
    bool init();
    void setData(int seq, int customerId, engine::Point tile, int direction, int demand);
    void setTopTipScale(float scale) { getImage()->setTopTipScale(scale); }
    // In ticks, so 9 is 0.9 s. Once he is satisfied, `pause` puts the standard duration back.
    void setBuyDuration(int ticks) { ticksToBuy_ = ticks; }
    void setAnimationSpeed(bool fast) { getImage()->setAnimationSpeed(fast); }

    // He buys at one shelf after the other, and pauses after each that sells him something.
    void buyGoodsOnShelf(const std::vector<MallShelfItem*>& shelves);
    void checkout();
    void showAngry();  // on the way out, if he didn't get all
    // True as well before `setData` has given him a demand.
    bool isSatisfied() const { return !demandLeft_; }
    int getDemandLeft() const { return demandLeft_; }
    void playHeartEffect() { customerImage()->playHeartEffect(); }

    void stop() override;
    void pause(int ticks) override;
    void resume() override;

protected:
    bool init(MallCustomerItemImage* image) { return MallRoleItem::init(image); }
    void wants(std::span<const int32_t> goodsTypes, int demand);

private:
    // The cast holds because the `init` overload below the public one takes nothing but a
    // customer's picture.
    MallCustomerItemImage* customerImage() const { return static_cast<MallCustomerItemImage*>(getImage()); }

    // How many goods he still wants, and how long he pauses at a shelf or the till.
    int demandLeft_ = 0, ticksToBuy_ = 9;
    std::vector<int> goodsTypes_;
    std::deque<engine::Weak<MallShelfItem>> shelves_;  // weak, since a shelf may be sold meanwhile
};

class MallBossItem : public MallCustomerItem {
public:
    static MallBossItem* create() { return engine::make<MallBossItem>(); }
    bool init();
    void setData(int seq, int bossId, engine::Point tile, int direction, int demand, int level);
};

class MallStaffItem : public MallRoleItem {
public:
    static MallStaffItem* create() { return engine::make<MallStaffItem>(); }
    bool init();
    void setData(int seq, int customerId, engine::Point tile, int direction);
    void collectMoney();
    void pause(int ticks) override;
    void resume() override;
};
