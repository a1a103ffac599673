#pragma once

#include "Classes/funcmodules/MapItemModule/BaseItem.h"

class BaseRoleItemImage;
class MapMgr;

// Whether somebody carries hearts, and for whom.
enum ROLE_STATE {
    ROLE_PLAIN = 0,
    ROLE_HEARTS_FOR_VISITOR = 1,
    ROLE_VISITOR_TOOK = 2,
    ROLE_HEARTS_FOR_OWNER = 3,
    ROLE_OWNER_TOOK = 4
};

enum ROLE_ACT_STATE { ROLE_STANDS = 0, ROLE_WALKS = 1, ROLE_DANCES = 2, ROLE_LIFTED = 4, ROLE_ACTS = 5 };

// The base of all who walk about: residents, dancers, a guild's members. They take no tiles. Ten times a second
// somebody calls `process`; between those steps the image glides.
class BaseRoleItem : public BaseItem {
public:
    void setData(int id, engine::Point tile, ROLE_STATE state, uint64_t uid);
    virtual void setStatus(ROLE_STATE state) { state_ = state; }
    ROLE_STATE getStatus() const { return state_; }
    uint64_t getOwnerUid() const { return ownerUid_; }  // the player whose head or figure is seen

    void process();
    void randomState();  // lets him stand or walk somewhere, as chance decides
    void setActionState(ROLE_ACT_STATE state);
    void setSpeed(float speed) { speed_ = speed; }  // in points for each step
    void standAt(engine::Point place);              // at once, wherever he was

    // The player takes him in hand, and puts him down again on a tile.
    void lift();
    void drop(engine::Point tile);

    void reset() override;
    int getBaseItemType() override { return 2; }
    int getDir() override { return direction_; }
    int getActionState() override { return action_; }
    void setTopTipScale(float scale) override;

protected:
    static constexpr int endless = -1;

    // Chooses a way that begins at `from`: its direction, or -1 when there is none. `target` is its end.
    virtual int findWay(engine::Point from, engine::Point& target);
    virtual int actionCount() const { return 2; }  // how many of ROLE_ACT_STATE he chooses from by himself
    virtual int stepsOf(ROLE_ACT_STATE state) const { return state == ROLE_STANDS ? 10 : endless; }
    virtual MapMgr* map() const;  // the map that he walks on
    virtual engine::Point tileAt(engine::Point place) const;
    BaseRoleItemImage* image() const;

    uint64_t ownerUid_ = 0;

private:
    void walk();

    ROLE_STATE state_ = ROLE_PLAIN;
    ROLE_ACT_STATE action_ = ROLE_STANDS;
    float speed_ = 1;
    int steps_ = 0;  // since this action began
    engine::Point place_, target_;
};
