#pragma once

#include <map>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"

class HelpFeedbackDialog;
class HelpProduceDialog;
class HelpParkingDialog;

// Friends who ask for help. The kinds are those of ENROLL_TYPE: 1 production, 2 parking.
class HelpMgr : public IModuleMgr {
public:
    static HelpMgr* getInstance();
    HelpMgr();
    ~HelpMgr() override;
    int GetModuleType() override { return HelpModule; }
    bool ResetModuleData() override;

    // Whether the player may help in that player's town. 0 stands for his own.
    bool canHelpByUid(int kind, uint64_t uid) const;
    // Whether the player may help there and still has free help left today.
    bool hasFreeHelpTimeByType(int kind, uint64_t uid) const;
    void forget(uint64_t uid);           // who isn't a friend any more asks for nothing
    bool needShowAlert(int kind) const;  // whether to warn the player that this help costs something

    // --- Windows.
    void showNewHelpDlg();  // opens the page that was open last
    void showHelpProduceDialog();
    void showHelpParkingDialog();
    void showHelpFeedbackDialog(int kind);  // who has helped the player
    void setNewHelpDialogTag(int kind) { lastPage_ = kind; }

    // --- Requests.
    void sendAskForHelp(int kind);
    void sendFetchNeedHelpInfo(int kind);
    void sendGetReward(int kind);
    void sendRefreshHelpInfo(int kind);
    void sendFetchHelpReplistInfo(int kind);

    // --- Answers.
    void processAskForHelpRsp(const PelkoProtocol::BegAskToRsp& answer);
    void processFetchNeedHelpInfoRsp(const PelkoProtocol::BegGetListRsp& answer);
    void processGetRewardRsp(const PelkoProtocol::BegAwardRsp& answer);
    void processRefreshHelpInfoRsp(const PelkoProtocol::BegRefreshRsp& answer);
    void processFetchHelpReplistInfoRsp(const PelkoProtocol::BegRspListRsp& answer);
    void processUpdateHelpTimesNotify(const PelkoProtocol::BegFreeNtf& notice);

private:
    // What the player has done of one kind today, and for whom he still can.
    struct Help {
        int given = 0, free = 0, rewarded = 0;  // times: helped so far, free of charge, needed for the reward
        bool reachedLimit = false;
        std::vector<PelkoProtocol::BegFriend> friends;

        void setGiven(int count);
        const PelkoProtocol::BegFriend* find(uint64_t uid) const;
    };
    const Help* helpOf(int kind) const;         // null for any other kind
    HelpProduceDialog* pageOf(int kind) const;  // null while it is closed
    void showPage(int kind);

    std::map<int, Help> helps_;
    int lastPage_ = PelkoProtocol::ENROLL_PARKING;
    engine::Ref<HelpProduceDialog> producePage_;
    engine::Ref<HelpParkingDialog> parkingPage_;
    engine::Ref<HelpFeedbackDialog> log_;
};

inline HelpMgr* help() {
    return HelpMgr::getInstance();
}
