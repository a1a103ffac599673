#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/PushModule/Push.records.h"

class PushDialog;
class PushSendDialog;
class PushSetDialog;
struct friendInfo;

// Messages to friends' phones, and which kinds of reminders the player wants. A kind is a row of the push table.
class PushMgr : public IModuleMgr {
public:
    static constexpr int mostFriends = 20;  // at once

    static PushMgr* GetInstance();
    PushMgr();
    ~PushMgr() override;
    bool Init() override;
    int GetModuleType() override { return PushModule; }
    bool ResetModuleData() override;

    // --- Which kinds the player wants. The game's own reminders ask by type.

    bool CanPushByPushID(int pushId) const;
    bool CanPushByPushType(int type) const;
    void SendPushFetchReq();
    void SendPushSetReq(int pushId, PelkoProtocol::PUSHRIGHT_VALUE right);

    // --- Sending. After each one comes a pause.

    bool IsEnoughNumber() const { return sendsLeft_ > 0; }
    int GetPushLeftTimes() const { return sendsLeft_; }
    int GetCDTime() const { return pause_.left(); }
    void ClearCdTimer();

    void SendPushMsgReq(int pushId);  // to the friends who are ticked
    void SendPushMsgReq(int pushId, const std::vector<uint64_t>& uids);

    // --- Who is ticked. Each kind remembers the friends whom it went to last.

    int GetHaveSelectNumber() const { return static_cast<int>(ticked_.size()); }
    bool IsSelected(uint64_t uid) const;
    void UpdateCurPushData(const friendInfo& row);  // ticks, or takes the tick away
    void ProcessPushDataByPushID(int pushId);       // ticks those of last time
    void OnRepickByPushID(int pushId);              // ticks nobody, and forgets those of last time

    // --- Windows.

    void ShowPushDialog(bool show);
    void ShowPushSetDialog(bool show);
    void ShowPushSendDialogByPushID(bool show, int pushId);

    // --- Answers.

    void ProcessPushMsgRsp(const PelkoProtocol::PushListRsp& answer);
    void ProcessPushSetRsp(const PelkoProtocol::PushSetRsp& answer);
    void ProcessPushFetchRsp(const PelkoProtocol::PushFetchRsp& answer);

private:
    void _initPushData(engine::Object*) { SendPushFetchReq(); }
    void countersCame(int sendsLeft, uint32_t pause);
    void _registerTimer();
    void _removeTimer();
    void _onPerTime();
    void refreshTicks();

    engine::Ref<PushDialog> dialog_;
    engine::Ref<PushSendDialog> sendDialog_;
    engine::Ref<PushSetDialog> setDialog_;

    uint32_t closed_ = 0;  // bit n - 1: kind n is off
    int sendsLeft_ = 0;
    Countdown pause_;
    Timer timer_;  // runs while the window shows it
    std::vector<uint64_t> ticked_;
    std::map<int, std::vector<uint64_t>> lastTime_;  // by kind
};
