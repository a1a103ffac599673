/*
 * Lets the player choose with a slider how many goods to buy, then sends the purchase. One slider
 * step stands for step_ batches, and a batch for a number of goods. The price belongs to a batch,
 * while the request counts single goods.
 */
#include "Classes/innergame/mall/ShopModule/MallShopSaleDialog.h"

#include "Classes/framework/util/Price.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

namespace {

constexpr int mostBatches = 254;  // the number of a parameter

}  // namespace

void MallShopSaleDialog::_beforeShow() {
    constexpr int valueTitle = 410, numberTitle = 411, totalTitle = 412;
    MallNumberSelectDialog::_beforeShow();
    tfSingleValueTitle->setText(gameText(valueTitle));
    tfTotalNumberTitle->setText(gameText(numberTitle));
    tfTotalValueTitle->setText(gameText(totalTitle));
    nameDeed(texts::buy);
    const auto& malls = config<MallConfigData>();
    const tagMallGoods_Client* goods = malls.GetGoodsConfigByID(offer_.dwItemID);
    tfName->setText(goods ? goods->szName : "");
    tfHasNumber->setText(std::to_string(MallStorageMgr::GetInstance()->getItemNumByID(offer_.dwItemID)));
    tfSingleValue->setText(std::to_string(offer_.dwPrice));
    product.show(productHolder, offer_.dwItemID);
    const auto* level = malls.GetMallLevelCfgByLevel(::malls()->getMallData()->getMyMallLevel());
    // At least 1, because the next line divides by it.
    step_ = std::max(level ? level->dwBuyStep : 1, 1);
    // Rounds up so that the last step reaches the limit: with a limit of 50 batches and steps of
    // 20, (50 + 19) / 20 gives 3 steps.
    slider.start(std::max((gameParameter(mostBatches) + step_ - 1) / step_, 1), 1);
    _updateSalePrice();
}

// The last step of the slider may be shorter than the others, since it ends at the limit.
int MallShopSaleDialog::batches() const {
    // In that example the third step would be 60 and is cut to 50. A limit below one step still
    // allows a whole step.
    return std::min(slider.whole() * step_, std::max(gameParameter(mostBatches), step_));
}

int MallShopSaleDialog::goods() const {
    return batches() * std::max(gameParameter(parameters::batchSize), 1);
}

void MallShopSaleDialog::_updateSalePrice() {
    tfTotalNumber->setText(std::to_string(goods()));
    Price{offer_.bMoneyType, offer_.dwPrice * batches()}.show(tfTotalValue);
}

void MallShopSaleDialog::_onPressSale(engine::Node*, unsigned) {
    // The same sum as _updateSalePrice shows. If it can't be paid, nothing is sent and the dialog
    // stays open.
    if (!Price{offer_.bMoneyType, offer_.dwPrice * batches()}.canBePaid()) return;
    mallShop()->SendMallShopRequest(offer_.dwCommodityID, offer_.bMoneyType, goods());
    show(false);
}
