#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/ContractModule/Contract.records.h"

class AbstractDialog;
class ContractDialog;

// The orders that people of the town give: goods against gold and experience.
class ContractMgr : public IModuleMgr {
public:
    static ContractMgr* getInstance();
    ContractMgr();
    ~ContractMgr() override;
    bool Init() override;
    int GetModuleType() override { return ContractModule; }
    bool ResetModuleData() override;

    const PelkoProtocol::ContractList& getOrders() const { return orders_; }
    const PelkoProtocol::Contract* getOrder(int index) const;  // null when there is none

    bool IsContractItem(int itemId) const;    // some order wants it
    bool contractCanFinish(int index) const;  // the warehouse holds what it wants
    int costMoneyToFinish(int index) const;   // the diamonds for what is missing
    void buyItems(int index);  // buys what is missing; the order finishes by itself once all is there
    void askToBuyMissing(int index);
    void purchaseRefused() { pendingFinish_ = -1; }  // it may have been for what an order lacks
    void setTransporting(bool transporting);         // the balloon is away with an order
    bool isTransporting() const { return transporting_; }

    void SendFetchMsg();
    // Until the first list of orders has come, these do nothing.
    void SendRefreshMsg(bool isBought);
    void SendRefreshDiamondMsg(bool isBought);
    void SendFinishMsg(int index);
    // Buys one more finish for today; `index`: the order to finish with it, -1 for none.
    void SendAddCompleteTimesMsg(int index);
    void SendAddCompleteTimesDiamondMsg(int index);

    void OnFetchResponse(const PelkoProtocol::ContractList& orders);
    void OnRefreshResponse(const PelkoProtocol::ContractList& orders);
    void OnFinishResponse(const PelkoProtocol::FinishedContractRsp& finished);
    void OnAddTimesResponse(const PelkoProtocol::BuyContractFinishRsp& bought);

    void toggleDialog(bool show);
    AbstractDialog* getContractDialog();  // null before it was first used
    void updateDialog();
    void showContractTip(bool show);
    void showBallon(bool show);  // the balloon that carries orders away, beyond the town's land

private:
    void loggedIn(engine::Object*);
    void levelChanges(engine::Object*);
    void goodsArrive(engine::Object*);
    void showWhatCanBeFinished();

    engine::Ref<ContractDialog> dialog_;
    PelkoProtocol::ContractList orders_{};
    bool ready_ = false, transporting_ = false;
    int pendingFinish_ = -1;  // the order that finishes once the goods bought for it have come; -1 for none
    Timer refreshTimer_;
};

inline ContractMgr* contracts() {
    return ContractMgr::getInstance();
}
