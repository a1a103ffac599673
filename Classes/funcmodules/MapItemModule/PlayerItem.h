#pragma once

#include "Classes/funcmodules/MapItemModule/BaseRoleItem.h"

// A resident in the streets. Hearts gather over his head, for the owner of the town or for his friends.
class PlayerItem : public BaseRoleItem {
public:
    static PlayerItem* create(int viewType);

    // The uid is that of the player who took his hearts last. Where the residents aren't active, they are grey,
    // and instead of giving hearts they ask for company.
    void setData(int npcId, ROLE_STATE state, engine::Point tile, uint64_t uid, int heartCount, bool active);
    void setHearts(ROLE_STATE state, uint64_t uid, int heartCount);
    void setStatus(ROLE_STATE state) override;
    void setActivationHeart(bool active);  // whether the player may take any
    int getHeartCount() const { return heartsActive_ ? heartCount_ : 0; }
    void CollectHeart();  // takes a heart for the visitor, without a tap

    void onClick() override;
    void onVisitorClick() override;
    void setClicked(bool clicked) override;
    void showTopTips(bool show) override;
    void initController(int viewType) override;
    void passivate() override;
    void reset() override;

private:
    void showHearts();
    void askForHearts(const char* sound);

    static ObjectPool<PlayerItem>& m_gItemPool;
    int heartCount_ = 0;
    bool active_ = true, heartsActive_ = true, tipsShown_ = true;
};
