#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStand.records.h"
#include "engine/core/Node.h"

class AbstractDialog;
class DisPlayStandFriendMainUI;
class DisPlayStandMainUI;
class DisplayStandHall;
class DisplayStandItemImage;
class DisplayStandPasswordSettingDlg;
struct StandWindows;

namespace PelkoProtocol {
struct CarInfo;
struct GarageInfo;
}  // namespace PelkoProtocol

// A stand as it is looked at: the player's own or a friend's.
struct StandView {
    int capacity = 0;
    std::span<const PelkoProtocol::DisplayItem> machines;
    int background = 0, effect = 0, opacity = 0;
    uint32_t highestProsperity = 0;
};

// The stands on which players show their cars, ships and planes. Its functions are spread over four files:
// DisplayStandMgr.cpp (what it knows, and the scene), DisplayStandRequests.cpp, DisplayStandAnswers.cpp and
// UI/StandWindows.cpp.
class DisplayStandMgr : public IModuleMgr {
public:
    static DisplayStandMgr* GetInstance();
    DisplayStandMgr();
    ~DisplayStandMgr() override;
    bool Init() override;
    int GetModuleType() override { return DisplayStandModule; }
    // Forgets all that belongs to the account. The next login fetches its stand.
    bool ResetModuleData() override;

    // --- The player's own stand, wherever he is.

    const PelkoProtocol::DisplayLibrary& getDisplayLibrary() const { return stand_; }
    void setDisplayLibrary(const PelkoProtocol::DisplayLibrary& stand) { stand_ = stand; }
    // Whether the stand shows that machine: an item id, and its number in the garage, hangar or dock. While it
    // does, the machine can't be used up to improve another one, nor turned into another kind.
    bool judgeMachineIsInDisplayLib(uint32_t itemId, uint32_t index) const;
    // Also tells the player that it must come off the stand first.
    bool mustComeOffFirst(uint32_t itemId, uint32_t index) const;
    // Whether it isn't there yet and would earn something.
    bool judgeMachineCanDisplay(uint32_t itemId, uint32_t index) const;
    int getMachineLevelByIndex(uint32_t index, uint32_t itemId) const;  // 0 when the player has no such machine
    const PelkoProtocol::CarInfo* getCarInfoByIndex(uint32_t index) const;  // null for none
    std::span<const PelkoProtocol::CarInfo> getCars() const;
    void onReceiveCarInfo(const PelkoProtocol::GarageInfo& garage);  // each time that the garage is fetched
    bool jugdeNextStationCanOpen(int slot);  // if it can't, the player is told what is missing
    bool hasReward() const;                  // something there waits for the player
    // Likes of this day that the player can give, and that his stand can receive.
    int getLikesToGive() const { return likesToGive_; }
    int getLikesToReceive() const { return likesToReceive_; }

    // --- The stand on screen.

    StandView shownStand() const;
    // What its vehicles add to the prosperity, in all and by kind.
    uint32_t getCurrMachineProsperity(uint32_t& cars, uint32_t& ships, uint32_t& planes);
    uint32_t getHighestMachineProsperity() const { return shownStand().highestProsperity; }
    int countOf(int kind) const;  // how many vehicles of that item class it shows
    // How many of them have the grades S, SS and SSS.
    void getMachineNumByType(int kind, int& low, int& middle, int& high) const;

    // --- The scene of a display stand.

    void EnterDisplayStandScene();   // closes the clouds, which hide the change of scene
    void updataDisplayStandScene();  // once the clouds have closed: changes the scene
    void updataMapItemShow();        // builds all slots
    void removeLayerItem();
    void removeAllSceneEvent();
    int getCurrShowStatus() const { return view_; }  // 0 normal, 1 flat
    void setCurrShowStatus(int view);
    // In the flat view only this slot's vehicle is seen; null for none.
    void updataLastSeletItem(DisplayStandItemImage* slot);

    DisPlayStandMainUI* getMainUI() const;  // the HUD of the player's own stand; null before it was shown
    void updataChatInfo();                  // the chat's marks, on both HUDs
    void setMainUIVisble(bool visible);     // on both HUDs
    void ShowMainUi();
    void ShowFriendMainUI();

    // What a tap on a slot opens. A friend's vehicle is only looked at.
    void chooseMachineFor(int slot);
    int chosenSlot() const { return chosenSlot_; }
    void showMachineInfo(int itemId, uint32_t libraryIndex, int slot);
    void showFriendsMachine(int itemId, int level);

    // --- Backgrounds, effects, and how transparent the things on the stand are drawn.

    int getStatusByBgID(int id) const;  // of the player's own stand: 3 in use, 2 owned, 1 not owned
    void enterBgEffPreview(int id);
    void backFromPreview(int id);
    void endTrial();                     // shows the background and the effect in use again
    void changeCurrShowBgOrEff(int id);  // on screen only
    void setMapItemOpacity(int id);      // on screen only
    void setCurrUseBgOrEff(int id);
    void buyDisplayBgOrEff(int id);
    void setCurrUseOpca(int id);

    // --- Requests.

    void FetchDisplayStandInfo();                    // the answer opens the stand
    void _OnFetchDisplayStandInfo(engine::Object*);  // asks for the player's own stand, without going there
    void OpenDisplayStandReq();                      // the player's first stand
    void OpenOnePositionReq();                       // one more slot
    void AddMachine2DisplayStand(int slot, uint32_t itemId, uint32_t index);
    void DecMachineFromDisplayStand(uint32_t itemId, uint32_t index, int slot);
    void oneKeyRecycleAllMachine();
    void VisitFriendDisplayStand(uint64_t uid);
    void VerifyFriendPassword(uint64_t uid, int password);
    void SetDisplayStandPassword(int password);  // -1 removes it
    void PressLike4Friend(uint64_t uid);
    void GoldHandRewardReq();
    void LikeRewardReq();
    void FetchLikeRecord();
    void FetchGoldHandRewardRecord();
    void FetchBgAndEffectData();

    // --- Answers. With `isHere` false the player has left the place where he asked: then nothing changes on
    // screen.

    // Takes the player to his stand if he has asked to go there.
    void ReceiveSelfDisplayStandInfo(const PelkoProtocol::DisplayLibrary& stand, bool isHere);
    void fetchRefused() { wantsIn_ = false; }
    void standOpened(const PelkoProtocol::DisplayLibrary& stand, bool isHere);
    void openOneDisplayStandItem(int capacity, bool isHere);
    void onReceiveAddItem(const PelkoProtocol::DisplayLibraryAddShow& added, bool isHere);
    void onReceiveDecItem(const PelkoProtocol::DisplayLibraryDecShow& removed, bool isHere);
    void onReceiveOneKeyRecycle(bool isHere);
    void onReceiveSendLike(int left);
    void onFriendLikeNotify(int count);
    void onReceivePasswordChange(int password);
    void onReceiveFriendDisplayStandInfo(const PelkoProtocol::FirendDisplayLibrary& stand, uint64_t owner);
    void onReceiveReward(const PelkoProtocol::DisplayAward& award);
    void onReceiveLikeReward(const PelkoProtocol::DisplayAward& award);
    void onReceiveLikeRecord(const PelkoProtocol::DisplayPraiseList& likes);
    void onReceiveRewardRecord(const PelkoProtocol::DisplayAward& record);
    void onReveiveBgAndEffList(const PelkoProtocol::DisplayEffectAndBG& owned);
    void onReceiveSelectBgOrEff(int id, bool isHere);
    void onReceiveSelectOpacity(int id, bool isHere);
    void onReceiveBuyEffect(const PelkoProtocol::DisplayEffectAndBG& owned);
    void onReceiveBuyBg(const PelkoProtocol::DisplayEffectAndBG& owned);

    // --- Windows, made at the first call. Open them with `show(true)`.

    AbstractDialog* getDisplayStandBottleDlg();
    AbstractDialog* getDisplayStandBottleFriendDlg();  // of the stand that is visited
    AbstractDialog* getDisplayStandFriendDlg();
    AbstractDialog* getDisplayStandRewardRecordDlg();
    AbstractDialog* getDisplayStanddShopDlg();
    DisplayStandPasswordSettingDlg* getDisplayStandPasswordSettingDlg();
    void enterPassword(bool setMode, int number,
                       uint64_t owner);  // to choose the player's own code, or to enter a friend's
    void showDisplayStandLikeTip(engine::Point place);

private:
    void forgetWishes(engine::Object*);
    void hallBuilt();
    void clickItem(engine::Object* payload);
    void keepOwnStand(const PelkoProtocol::DisplayLibrary& stand);
    void showInTown();
    void showLikesLeft();  // to give and to get
    void showDecoration();
    void prosperityChanged();
    void showReward(const PelkoProtocol::DisplayAward& award, int animation);

    PelkoProtocol::DisplayLibrary stand_;
    PelkoProtocol::FirendDisplayLibrary visited_;
    std::vector<PelkoProtocol::CarInfo> cars_;
    std::vector<int> backgrounds_, effects_;  // that the player owns
    int likesToGive_ = 0, likesToReceive_ = 0;
    bool wantsIn_ = false;  // the player waits for his own stand

    engine::Ref<DisplayStandHall> hall_;
    int view_ = 0, chosenSlot_ = 0;
    engine::Weak<engine::Node> selected_;
    engine::Ref<DisPlayStandMainUI> ui_;
    engine::Ref<DisPlayStandFriendMainUI> friendsUi_;
    std::unique_ptr<StandWindows> windows_;
};

inline DisplayStandMgr* stands() {
    return DisplayStandMgr::GetInstance();
}
