#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/LotteryModule/LotteryMenuData.h"

class AbstractDialog;
class LotteryAnimationDialog;
class LotteryDetailDialog;
class LotteryDialog;

// The capsule lotteries on offer, and the list of prizes that other features show their gains in, too.
class LotteryMgr : public IModuleMgr {
public:
    static LotteryMgr* GetInstance();
    LotteryMgr();
    ~LotteryMgr() override;
    int GetModuleType() override { return LotteryModule; }
    bool ResetModuleData() override;

    void SendFetchLotteryRequest();   // its answer opens the lottery
    void openLottery(int lotteryId);  // opens the window at this lottery
    void SendLotteryRequest(int lotteryId, int times);

    AbstractDialog* GetLotteryDialog();
    AbstractDialog* GetLotteryDetailDialog();
    void ShowLotteryDialogToggle();
    void PlayLotteryAnimation();
    // The list of prizes, with a line of text below it.
    void showPrizes(const std::vector<PelkoProtocol::Item>& prizes, std::string_view tips);

    // --- What is on offer, by pages.
    tagLotteryMenuData* find(int lotteryId);  // null for none
    std::span<const tagLotteryMenuData> lotteries() const { return lotteries_; }
    void PreviousMenuPage() { turnTo(page_ - 1); }
    void NextMenuPage() { turnTo(page_ + 1); }
    void ResetPageInfo() { page_ = 1; }

    // --- Answers.
    void FetchLotteryResponse(const PelkoProtocol::LotteryFetchNewRsp& offer, bool opens);
    void OnLotteryResponse(const PelkoProtocol::LotteryDrawRsp& draw);

private:
    int pageCount() const;
    void turnTo(int page);
    void showPage();
    void showWhatWasPaid(const PelkoProtocol::ItemList& cost);

    std::vector<tagLotteryMenuData> lotteries_;
    int page_ = 1;

    engine::Ref<LotteryDialog> dialog_;
    engine::Ref<LotteryDetailDialog> prizes_;
    engine::Ref<LotteryAnimationDialog> animation_;
};

inline LotteryMgr* lottery() {
    return LotteryMgr::GetInstance();
}
