#pragma once

#include <span>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/MallGoods.records.h"

class MallBagDialog;

enum MALL_BAG_SEC_MENU_TYPE { MALL_BAG_DECORATIONS = 1, MALL_BAG_SKINS = 2 };

// The decorations and skins that stand nowhere. Each belongs to one of the malls, or may stand in any.
class MallBagMgr : public IModuleMgr {
public:
    static MallBagMgr* GetInstance();
    MallBagMgr();
    ~MallBagMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallBagModule; }
    bool ResetModuleData() override;

    using Entry = PelkoProtocol::MallKitBagData;
    // The things that belong to a mall, or with 0 those for any mall, in the order in which they came.
    std::vector<Entry> GetDataBySecMenuType(int mallId, MALL_BAG_SEC_MENU_TYPE type) const;

    void SendFetchBagRequest();                       // unless the bag is known
    void SendMallBagSaleRequest(const Entry& entry);  // sells one of them
    void ShowMallBagDialog(bool show);

    void OnFetchBagRsp(std::span<const Entry> bag);
    void OnUpdateDataNotify(std::span<const Entry> changes);

private:
    void ownMallEntered(engine::Object*) { SendFetchBagRequest(); }
    void refreshDialog();

    engine::Ref<MallBagDialog> dialog_;
    std::vector<Entry> entries_;
    bool isFetched_ = false;
};
