/*
 * Fills a list card with a car or a stack of parts and answers its detail button. showItem keeps a
 * copy of the item, which pressDetail reads later to choose between a plain text and the full car
 * tip.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarCard.h"

#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/funcmodules/MapItemModule/parking/CarTips.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/tables/ParkingConfigData.h"

// Such a car has a single level, and that level grants no parking time.
bool isOnlyMaterial(const tagCar_Client& car) {
    return car.bMaxLevel == 1 && !car.astLevel[0].dwParkTime;
}

// Name and file stay empty because each derived card brings its own layout and only takes over
// these bindings.
const LayoutBinding CarCard::layout{
    "",
    "",
    {member<&CarCard::tfName>("tfName"), member<&CarCard::tfInfo>("tfInfo"),
     member<&CarCard::tfNumber>("tfNumber"), member<&CarCard::tfLevel>("tfLevel"),
     member<&CarCard::imgHolder>("imgHolder"), member<&CarCard::barBg>("barBg"),
     member<&CarCard::barBlue>("barBlue"), member<&CarCard::barYellow>("barYellow"),
     member<&CarCard::btnDetail>("btnDetail"), unusedNode("icon")},
    {button<&CarCard::pressDetail>("pressDetail")}};

void CarCard::showItem(const GarageItemData& item) {
    constexpr int beforeTheCard = -1;
    btnDetail->setTouchPriority(beforeTheCard);
    item_ = item;
    const int id = static_cast<int>(item.isCar ? item.car.dwCarID : item.parts.dwAcceID);
    // Parts have no level of their own and are looked up with 0.
    const int level = item.isCar ? item.car.wCarLv : 0;
    const VehicleFacts facts = vehicleFacts(id, level);
    tfName->setText(facts.name);
    tfNumber->setText(item.isCar ? "" : engine::formatText("x%d", {item.parts.dwCount}));
    tfLevel->setText(std::to_string(facts.level));
    bar_.show(barBg, barYellow, barBlue, facts);
    showCarStar(getLayoutRoot(), facts.grade);
    // The picture is made once; when the card shows another item, only its content changes.
    if (!picture_) picture_ = VehicleImage::createIn(imgHolder);
    picture_->show(id, level);
}

void CarCard::pressDetail() {
    constexpr int textMaterial = 167;
    const auto* row = config<ParkingConfigData>().getCarConfigByID(static_cast<int>(item_.car.dwCarID));
    // Only a car needs its row. This check has to come before isOnlyMaterial, which dereferences
    // the row; for parts the test below stops before reaching it.
    if (item_.isCar && !row) return;
    if (!item_.isCar || isOnlyMaterial(*row)) {
        DefaultTipDownR::getInstance()->show(gameText(textMaterial), btnDetail, 240, engine::Align::centre, 30);
        return;
    }
    // Climbs to the nearest panel around the card, whose layout root the tip needs. A card outside
    // any panel opens none.
    engine::Node* window = this;
    while (window && !dynamic_cast<AbstractPanel*>(window)) window = window->parent();
    if (!window) return;
    ParkingItemTip::getInstance()->show(static_cast<int>(item_.car.dwCarID), item_.car.wCarLv,
                                        static_cast<AbstractPanel*>(window)->getLayoutRoot(),
                                        hud::placeOf(btnDetail));
}
