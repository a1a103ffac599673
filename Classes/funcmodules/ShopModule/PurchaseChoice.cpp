/*
 * Fills in the number dialog for buying a commodity, with its name, stock, price and the action to
 * take. Name and price come from two separate tables, and either row may be missing.
 */
#include "Classes/funcmodules/ShopModule/PurchaseChoice.h"

#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/ShopConfigData.h"

QuantityChoice purchaseChoice(const PelkoProtocol::AcceInfo& commodity) {
    constexpr int youHave = 370, priceOfOne = 371, total = 372;
    const int id = static_cast<int>(commodity.dwAcceID);
    QuantityChoice choice{.itemId = id,
                          .count = static_cast<int>(commodity.dwCount),
                          .stock = storage()->getMetarialNumByID(id),
                          .stockTitle = gameText(youHave),
                          .valueTitle = gameText(priceOfOne),
                          .totalTitle = gameText(total),
                          .deed = texts::buy};
    // Without a material row the name keeps its default, but buying still works.
    if (const auto* material = config<MaterialConfigData>().getMaterialConfigByID(id)) {
        choice.name = material->szName;
    }
    // Without a shop row, take stays empty and there is nothing to carry out.
    if (const auto* offer = config<ShopConfigData>().getShopConfigByCommodityID(id)) {
        choice.value = offer->iPrice;
        // Copies the ID and the payment type, because the function runs later, when the player has
        // chosen. The number has to fit into 16 bits.
        choice.take = [id, payType = offer->bPayType](int number) {
            shop()->RequestBuyItems(id, payType, static_cast<uint16_t>(number), 0);
        };
    }
    return choice;
}
