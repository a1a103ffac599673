#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "Classes/innergame/mall/Mall.records.h"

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
    void updateMallCommValue(const PelkoProtocol::MallBaseInfo& values) { shared_ = values; }

    // Those with a build time left are not open yet.
    std::vector<PelkoProtocol::SimpleMall>& getVecMallBuildingInfo() { return malls_; }
    const PelkoProtocol::SimpleMall* getBranchMallDataByMallID(int mallId) const {
        const auto found = std::ranges::find(malls_, mallId, &PelkoProtocol::SimpleMall::bMallID);
        return found == malls_.end() ? nullptr : &*found;
    }
    bool isOpen(int mallId) const {
        const PelkoProtocol::SimpleMall* mall = getBranchMallDataByMallID(mallId);
        return mall && !mall->dwLeftBuildTime;
    }
    int getOpenedMallNum() const {
        return static_cast<int>(std::ranges::count(malls_, 0u, &PelkoProtocol::SimpleMall::dwLeftBuildTime));
    }

    // Null for a mall that the player has not entered since the login.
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
    }

    void clearData() {  // at a logout
        malls_.clear();
        contents_.clear();
    }

private:
    PelkoProtocol::MallBaseInfo shared_;
    std::vector<PelkoProtocol::SimpleMall> malls_;
    std::map<int, MallInfo> contents_;
};
