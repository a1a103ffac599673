#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/MedalModule/Medal.records.h"
#include "Classes/funcmodules/MedalModule/Medals.h"

class MedalInfoDialog;

// What a player has achieved. Complete medals pay once.
class MedalMgr : public IModuleMgr {
public:
    static MedalMgr* GetInstance();
    MedalMgr();
    ~MedalMgr() override;
    int GetModuleType() override { return MedalModule; }
    bool ResetModuleData() override;

    void sendFetchMedalRequest(uint64_t uid);  // the answer goes to `PersonalMgr::setMedalData`
    void sendRewardRequest(uint32_t medalId);
    void clearData();          // when the profile closes
    void refreshMedalValue();  // in the player's own profile, when it is open
    void showMedal(const Medal_Info& medal);

    // --- Answers.
    void processFetchMedalResponse(const PelkoProtocol::Medals& medals, uint64_t uid);
    void processRewardResponse(uint32_t medalId);

private:
    engine::Ref<MedalInfoDialog> dialog_;
    AllMedals medals_;
};
