/*
 * Tells the player when more customers come, how many guests the next chapter entry lists and
 * which goods they want. Showing the tip fills both parts, while the time can also be refreshed
 * alone. The figures come from the customer info in the mall data, the wishes from the config of
 * the current mall at its current prestige level.
 */
#include "Classes/innergame/mall/MainUIModule/UI/MallCustomerTip.h"

#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingTable.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"
#include "engine/core/Singleton.h"

const LayoutBinding MallCustomerTip::layout{
    "mallMainUI_greetTip_layer",
    "mall/UI/MainUI/mallMainUI_greetTip.ccbi",
    {member<&MallCustomerTip::tfTime>("tfTime"), member<&MallCustomerTip::custmerAddGroup>("custmerAddGroup"),
     member<&MallCustomerTip::custmerMaxGroup>("custmerMaxGroup"), member<&MallCustomerTip::nextNum>("nextNum"),
     member<&MallCustomerTip::iconHolder>("iconHolder")},
    {},
    &DefaultTip::layout};

MallCustomerTip* MallCustomerTip::getInstance() {
    return singleton<MallCustomerTip>(&MallCustomerTip::init);
}

bool MallCustomerTip::init() {
    // The base has to be set up first, since the table is created inside iconHolder.
    if (!DefaultTip::init()) return false;
    needs_ = ListLayer::createIn<MallClassThingTable>(iconHolder);
    return true;
}

void MallCustomerTip::show(engine::Node* anchor) {
    showAt(anchor);
    updateCustomerTime();
    _updateCustomerNeed();
}

void MallCustomerTip::updateCustomerTime() {
    const PelkoProtocol::MallCustomerInfo& customers = malls()->getCustomerInfo();
    // At the maximum there is nothing to wait for, so the other group replaces the count-down and
    // the time isn't written.
    const bool isFull = customers.iNowCustomerCount >= customers.iMaxCustomerCount;
    custmerMaxGroup->setVisible(isFull);
    custmerAddGroup->setVisible(!isFull);
    if (!isFull) tfTime->setText(PelkoUtil::toMMSS(customers.dwLeastUpdateTime));
}

void MallCustomerTip::_updateCustomerNeed() {
    const auto* chapter =
        config<MallConfigData>().GetMallChapterCfg(malls()->getCurMallID(), malls()->getCurMallPrestigeLevel());
    // Without a chapter for this mall and level, the former goods and number stay.
    if (!chapter) return;
    std::vector<int> wanted;
    for (const tagMallGuest& guest : std::span(chapter->astCustomer, chapter->bCustomerNum)) {
        const auto* customer = config<MallCustomerConfigData>().GetCustomerCfgByID(guest.dwCustomerID);
        if (!customer) continue;
        for (const int goods : std::span(customer->aiGoodsType, customer->bGoodsTypeNum)) {
            // Each type is kept once, in the order of its first appearance: guests wanting {1, 2}
            // and {2, 3} give 1, 2, 3.
            if (!std::ranges::count(wanted, goods)) wanted.push_back(goods);
        }
    }
    needs_->setData(wanted);
    // Counts the guests of the chapter, not the distinct goods shown beside it.
    nextNum->setText(std::to_string(chapter->bCustomerNum));
}
