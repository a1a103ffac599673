/*
 * Keeps what a card for one bag entry needs. The entry comes in through setData and is held by
 * value, while the handles to labels, nodes and buttons are weak, so the card doesn't own them.
 * The icons are its own members and live as long as the card. The open tip is static and so shared
 * by all cards: code that opens one must reckon with a tip on another card.
 */
#pragma once

#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"

struct tagBuilding_Client;

// Buildings of the bag: what they are worth, whether one can be placed now, and what they make.
class BagItem : public BuildingCard {
public:
    static const LayoutBinding layout;
    BagItem() : BuildingCard(layout) {}
    void setData(const bagInfo& entry);

private:
    void _updateCommonInfo(const BuildingFacts& facts);
    void showWorthOfOneTile(const BuildingFacts& facts);
    void _updateProduce(const tagBuilding_Client& building);
    void _updateProduceDetailTips(const tagBuilding_Client& building);
    void _updateFruitTreeTips(const tagBuilding_Client& building);
    void _hidAllDetailTips();

    void pressDetail();
    void pressPlace();
    void pressSale();

    engine::Weak<engine::Button> btnDetail, btnSale;
    engine::Weak<engine::Node> iconGreenAdd, iconGreenReduce, iconProsAdd, bgRed, bgGreen, iconLack, iconEnabled,
        buildingLevel, ProductIcon;
    engine::Weak<engine::Label> tfGreenOne, tfGreenGe, tfProsOne, tfProsGe, tfProductNum;

    engine::Weak<engine::Node> productDetailTip, fruitTreeDetailTip;
    engine::Weak<engine::Label> productDetailName, productDetailGold, productDetailExp, productDetailTime,
        fruitTreeDetailName, fruitTreeDetailGold, fruitTreeDetailExp, fruitTreeDetailTime;
    // The holders and number labels below are single members, so a larger value here also needs
    // new members and their bindings in the layout.
    static constexpr int mostMaterials = 3;
    engine::Weak<engine::Node> material1Holder, material2Holder, material3Holder;
    engine::Weak<engine::Label> numer1, numer2, numer3;

    bagInfo entry_;
    ItemIcon productIcon_, materialIcons_[mostMaterials];
    static engine::Weak<engine::Node> lastTip;  // the tip that is open now, on whichever card
};
