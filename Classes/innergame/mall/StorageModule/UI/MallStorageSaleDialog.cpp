/*
 * Lets the player choose how many of one kind of goods to sell, and shows what they bring. The
 * entry must be set before the window is shown, since _beforeShow fills the texts and the slider
 * from it. Pressing the button sends the request and closes the window without waiting for the
 * answer.
 */
#include "Classes/innergame/mall/StorageModule/UI/MallStorageSaleDialog.h"

#include "Classes/framework/SoundManager.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

void MallStorageSaleDialog::_beforeShow() {
    constexpr int valueTitle = 413, numberTitle = 414, totalTitle = 415, sell = 1311;
    MallNumberSelectDialog::_beforeShow();
    tfSingleValueTitle->setText(gameText(valueTitle));
    tfTotalNumberTitle->setText(gameText(numberTitle));
    tfTotalValueTitle->setText(gameText(totalTitle));
    nameDeed(sell);
    const tagMallGoods_Client* goods = config<MallConfigData>().GetGoodsConfigByID(entry_.goodsId);
    tfName->setText(goods ? goods->szName : "");
    tfSingleValue->setText(goods ? std::to_string(goods->dwSellPrice) : "");
    tfHasNumber->setText(std::to_string(entry_.count));
    product.show(productHolder, entry_.goodsId);
    // The slider must know its range before _updateSalePrice reads the chosen number from it.
    slider.start(entry_.count, 1);
    _updateSalePrice();
}

void MallStorageSaleDialog::_updateSalePrice() {
    tfTotalNumber->setText(std::to_string(slider.whole()));
    tfTotalValue->setText(std::to_string(goldFor(slider.whole())));
}

// The table's price is for a whole batch.
int MallStorageSaleDialog::goldFor(int count) const {
    const tagMallGoods_Client* goods = config<MallConfigData>().GetGoodsConfigByID(entry_.goodsId);
    // Multiplied in 64 bits before dividing, so that large counts don't overflow and rounding
    // happens once, downwards. With a price of 50 for a batch of 20, 7 pieces bring 350 / 20 = 17.
    // A batch size below 1 counts as 1, which avoids a division by zero.
    return goods ? static_cast<int>(int64_t{goods->dwSellPrice} * count /
                                    std::max(gameParameter(parameters::batchSize), 1))
                 : 0;
}

void MallStorageSaleDialog::_onPressSale(engine::Node*, unsigned) {
    MallStorageMgr::GetInstance()->SendStorageSaleRequest(entry_.goodsId, slider.whole());
    show(false);
    SoundManager::GetInstance()->PlayEffect("sound/MoneyCollide.mp3");
}
