#pragma once

#include <cstdint>
#include <vector>

#include "Classes/framework/IModuleMgr.h"

namespace PelkoProtocol {
struct GetBottleRsp;
}

class BottleAnimationDialog;
class BottleDialog;
class BottleInfoDialog;

// A player whom a drift bottle has brought.
struct bottleData {
    uint64_t uid = 0;
    int areaId = 0;
    bool thrown = false;  // back into the sea
};

// What the player sees of his bottles. It is remembered, so that the friends' window and quests can open the
// same window again.
enum class BottleState {
    none,  // he may fish
    one,   // the card of somebody fished
    many,  // a list of them
};

// Drift bottles: they bring strangers, of whom the player makes friends or whom he throws back.
class BottleMgr : public IModuleMgr {
public:
    static BottleMgr* GetInstance();
    BottleMgr();
    ~BottleMgr() override;
    bool Init() override;
    int GetModuleType() override { return BottleModule; }
    bool ResetModuleData() override;

    // Null until they are first shown.
    virtual BottleInfoDialog* getBottleInfoDialog() { return card_; }
    virtual BottleDialog* getBottleDialog() { return dialog_; }
    virtual BottleAnimationDialog* getBottleAnimationDialog() { return animation_; }

    void showDialog(bool show);  // the card or the fishing window, whichever fits the current state
    void showBottleDialog(bool show);
    void showBottleInfoDialog(bool show, uint64_t uid);  // 0 keeps the player whom the card shows
    void ShowBottleAnimation(bool show);

    void SendGetBottle(int type);  // 0 one player, 1 many, for gold
    void ProcessBottleRsp(int count, const PelkoProtocol::GetBottleRsp& answer);
    void CallBackBottleAnimation();  // the animation has ended: shows who was in the bottle
    void addFriend(uint64_t uid);
    void GiveUpBottle(uint64_t uid);  // throws one of the list back
    bool isInSameCity(uint64_t uid);

    int getCurrentTimes() const { return static_cast<int>(timesLeft_); }  // bottles that may still be fished today
    void setCurrentTimes(uint32_t count);                                 // fires "changeBottleTimes"
    int getTotalTimes() const { return timesADay_; }
    BottleState getCurrentState() const { return state_; }
    BottleState getLastState() const { return lastState_; }
    void setCurrentState(BottleState state);
    const std::vector<bottleData>* GetBottleData();  // who was fished last; null for nobody

private:
    void makeRoomForFriends();

    engine::Ref<BottleInfoDialog> card_;
    engine::Ref<BottleDialog> dialog_;
    engine::Ref<BottleAnimationDialog> animation_;

    std::vector<bottleData> fished_;
    bool isList_ = false;  // whether the last answer was for many players
    BottleState state_ = BottleState::none, lastState_ = BottleState::none;
    uint32_t timesLeft_ = 0;
    int timesADay_ = 0;
};

inline BottleMgr* bottles() {
    return BottleMgr::GetInstance();
}
