#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "Classes/framework/util/Countdown.h"
#include "Classes/innergame/mall/Mall.records.h"
#include "Classes/innergame/mall/MallService.records.h"

// What stands in one mall.
struct MallInfo {
    PelkoProtocol::MallOneBaseInfo base;
    uint8_t expandOrder = 0;  // how often the floor has grown
    std::vector<PelkoProtocol::MallShelf> shelves;
    std::vector<PelkoProtocol::MallSceneBaseItem> decorations;

    MallInfo() = default;
    explicit MallInfo(const PelkoProtocol::Mall& mall)
        : base(mall.stMallOneBaseInfo),
          expandOrder(mall.bExpandOrder),
          shelves(mall.astMallShelf, mall.astMallShelf + mall.wNumber),
          decorations(mall.astMallSceneBaseItem, mall.astMallSceneBaseItem + mall.wOrnamentNum) {}
};

// The player's own malls. One level and experience goes for all of them.
class MallData {
public:
    int getMyMallLevel() const { return shared_.bMallLevel; }
    int getMyMallExp() const { return shared_.iMallExp; }
    void setMallLevelMySelf(uint8_t level) { shared_.bMallLevel = level; }
    void updateMallCommValue(const PelkoProtocol::MallBaseInfo& values);

    // --- All malls, in the server's order. Those with a build time left are not open yet.

    std::vector<PelkoProtocol::SimpleMall>& getVecMallBuildingInfo() {
        countDown();
        return malls_;
    }
    void setVecMallBuildingInfo(const PelkoProtocol::MallList& malls);
    const PelkoProtocol::SimpleMall* getBranchMallDataByMallID(int mallId) const {
        const auto found = std::ranges::find(malls_, mallId, &PelkoProtocol::SimpleMall::bMallID);
        return found == malls_.end() ? nullptr : &*found;
    }
    bool isOpen(int mallId) {
        countDown();
        const PelkoProtocol::SimpleMall* mall = getBranchMallDataByMallID(mallId);
        return mall && !mall->dwLeftBuildTime;
    }
    int getOpenedMallNum() {
        countDown();
        return static_cast<int>(std::ranges::count(malls_, 0u, &PelkoProtocol::SimpleMall::dwLeftBuildTime));
    }
    void updateOneMallAfterOpen(const PelkoProtocol::SimpleMall& mall);  // when the player has begun to build it
    void updateOneMallAfterQuickBuild(int mallId);  // when the player has paid to finish it at once
    // The mall that the player entered last, or else one that he can enter; 0 for none.
    int getLastMyMallID() {
        countDown();
        return lastMall_;
    }
    void setLastMyMallID(int mallId) { lastMall_ = mallId; }

    // --- What stands in the malls that the player has entered since the login. For any other mall these functions
    // return null or do nothing.

    MallInfo* getMyMallInfoByID(int mallId) {
        const auto found = contents_.find(mallId);
        return found == contents_.end() ? nullptr : &found->second;
    }
    const PelkoProtocol::MallOneBaseInfo* getMyMallBaseInfoByID(int mallId) {
        const MallInfo* mall = getMyMallInfoByID(mallId);
        return mall ? &mall->base : nullptr;
    }
    void updateMyMallInfo(const PelkoProtocol::Mall& mall) {
        contents_[mall.stMallOneBaseInfo.bMallID] = MallInfo(mall);
        updateMyMallBaseValue(mall.stMallOneBaseInfo);  // the list of malls may be older
    }
    void updateMyMallBaseValue(const PelkoProtocol::MallOneBaseInfo& values);
    void updateMyMallLuxuryValue(const PelkoProtocol::MallLuxury_Notify& values);
    void updateMallExpandOrder(int mallId, uint8_t order);

    void addMallMapItem(int mallId, uint16_t seq, int itemId, PelkoProtocol::MallItemPosInfo position);
    void deleteMallMapItemBySeq(int mallId, int seq);
    void updateMallItemMoveInfo(int mallId, const PelkoProtocol::MallMoveRsp& moves);
    void setShelfGoodsNum(const PelkoProtocol::AutoGoodsRsp& restocked);
    void setItemLevel(const PelkoProtocol::UpgradeItemRsp& upgraded);
    void setShelfSkin(int mallId, int seq, int skinId);

    void clearData() {  // at a login; the level stays
        lastMall_ = 0;
        malls_.clear();
        untilOpen_.clear();
        contents_.clear();
    }

private:
    PelkoProtocol::MallShelf* findShelf(int mallId, int seq);
    void countDown();  // brings the build times up to date

    PelkoProtocol::MallBaseInfo shared_;
    std::vector<PelkoProtocol::SimpleMall> malls_;
    std::map<int, Countdown> untilOpen_;
    std::map<int, MallInfo> contents_;
    int lastMall_ = 0;
};
