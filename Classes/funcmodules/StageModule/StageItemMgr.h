#pragma once

#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/MapItemModule/TownNeighbour.h"
#include "Classes/funcmodules/StageModule/bigStage.h"
#include "engine/core/Object.h"

class BigStageDialog;
class BigStageMayorDialog;
class BigStageStrangersDialog;
class ChangeAvatarSucessfulDialog;
class StageItem;
class StageMapitemImage;
class StagePasswordDialog;
struct FashionData;
struct tagBuilding_Client;

namespace PelkoProtocol {
struct DancingInfo;
struct DancingResponseAward;
struct DancingResponseDancing;
struct DancingResponseFetch;
struct DancingResponseKickout;
struct DancingResponseLeave;
struct DancingResponseSetPassword;
struct ItemList;
struct StageInfo;
struct TimesLimitBuyTimesRsp;
}  // namespace PelkoProtocol

// The dancing stage beside the town on screen, its windows, and the player's own dance, wherever that is.
class StageItemMgr : public engine::Object, public TownNeighbour {
public:
    static StageItemMgr* getInstance();
    StageItemMgr();
    ~StageItemMgr() override;
    bool ResetModuleData();  // called when another account logs in

    // --- On the map.
    void CreateStageInMap(const PelkoProtocol::StageInfo* info, bool visited, uint64_t ownerUid);
    void UpdateStagePos(const tagBuilding_Client* row);  // null: that of the stage itself
    void changeStageSkin();                              // called when the tour terminal has got another skin
    void RemoveStage();
    StageItem* GetStageItem() const { return stage_; }  // null as long as no town is there
    void UpdateStageItemView();
    void SetTopTipScale(float scale);
    void ShowTopTips(bool show);
    void SetStageVisible(bool visible);
    bool IsDancingInStage();

    void townLoaded(uint64_t visitedUid) override;
    void showTopTips(bool show) override { ShowTopTips(show); }
    void setTopTipScale(float scale) override { SetTopTipScale(scale); }
    void setShown(bool shown) override { SetStageVisible(shown); }
    void placeAgain() override { UpdateStagePos(nullptr); }
    void removeAll() override { RemoveStage(); }

    // --- What a dance brings. Once it is over, its stage's owner gets a share of it.
    static int GetStageReward(uint32_t seconds, uint32_t charmLevel, bool isRunning);
    bigStage GetCurStageInfo();

    // --- Windows.
    void ShowStageDialog();           // the player's own stage
    void ShowStageStrangersDialog();  // that of a visited town
    void ShowStagePasswordDialog(bool setMode, int password, uint64_t owner);
    void CloseAllDialogs();
    void ShowChangeAvatarSucessfulDialog(const FashionData& outfit, bool show);
    BigStageDialog* GetBigStageDialog();
    BigStageMayorDialog* GetBigStageMayorDialog();
    BigStageStrangersDialog* GetBigStageStrangersDialog();

    // --- Requests.
    void beginDance(int password);  // in the town on screen; -1: the player is asked for it
    void SendFetchDancing();        // the player's own dance
    void SendDanceRequest(uint64_t owner, int password);
    void SendKickDancerRequest(uint64_t dancer);
    void SendGetDancingRewardRequest();
    void SendSetDancingPasswordRequest(int password);  // 0: none any more
    void SendLeaveDancingRequest();
    void SendBuyDancingTimeRequest(int password, uint8_t beginDance);

    // --- Answers. `isHere`: the town that it was asked in is still on screen.
    void ProcessFetchDancingResponse(const PelkoProtocol::DancingResponseFetch& answer);
    void ProcessDancingResponse(const PelkoProtocol::DancingResponseDancing& answer, bool success, bool isHere);
    void ProcessKickOutResponse(const PelkoProtocol::DancingResponseKickout& answer);
    void ProcessGetAwardResponse(const PelkoProtocol::DancingResponseAward& answer);
    void ProcessSetPasswordResponse(const PelkoProtocol::DancingResponseSetPassword& answer);
    void ProcessLeaveResponse(const PelkoProtocol::DancingResponseLeave& answer, bool isHere, bool hasStopped);
    void ProcessBuyTimesResponse(const PelkoProtocol::TimesLimitBuyTimesRsp& answer, bool isHere);

    void addNotify();  // sets a reminder of a dance that ends

private:
    StageMapitemImage* image() const;
    bool isOwnStage() const;
    void putOnMap();
    void levelChanged(engine::Object*);
    void apply(const PelkoProtocol::StageInfo& info);
    void applyToOwn(const PelkoProtocol::StageInfo& info);
    void drop(const PelkoProtocol::ItemList& award);
    void refreshWindows();

    engine::Ref<StageItem> stage_;
    engine::Ref<BigStageDialog> big_;
    engine::Ref<BigStageMayorDialog> mayor_;
    engine::Ref<BigStageStrangersDialog> strangers_;
    engine::Ref<StagePasswordDialog> password_;
    engine::Ref<ChangeAvatarSucessfulDialog> outfit_;
    Countdown ownDance_;
};

inline StageItemMgr* stage() {
    return StageItemMgr::getInstance();
}
