/*
 * Shows how many customers left without all that they wanted, a head with a number for each kind
 * of customer, and the kinds of goods they had asked for. _initUI makes the two lists, and
 * _beforeShow fills them from the map of customer ids and counts, so SetData has to be called
 * before the window is shown. An id may belong to a boss or to an ordinary customer, and the two
 * lookups at the top settle which table it is read from.
 */
#include "Classes/innergame/mall/MapItemModule/dialogs/CustomerUnsatisfiedDialog.h"

#include <algorithm>
#include <span>

#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingTable.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"
#include "engine/core/Format.h"

namespace {

// The picture of a customer or boss; 0 when no table has him.
int pictureOf(int customerId) {
    // Bosses are looked up first. An id that isn't among them is tried as an ordinary customer.
    if (const auto* boss = config<MallConfigData>().GetMallBossCfg(customerId)) return boss->dwPicID;
    const auto* customer = config<MallCustomerConfigData>().GetCustomerCfgByID(customerId);
    return customer ? customer->dwPicID : 0;
}

// The kinds of goods that a customer or boss wants. A boss wants more with each level.
std::span<const int32_t> wishesOf(int customerId) {
    if (MallConfigData::isMallBoss(customerId)) {
        // The level is the boss's star at the time of showing. The span points into the table's
        // own row and copies nothing. A missing row gives an empty span, which adds no goods.
        const int level = malls()->getMallBossData()->getStarByBossID(customerId);
        const auto* boss = config<MallConfigData>().GetMallBossLevelCfg(customerId, level);
        return boss ? std::span(boss->aiGoodsType, boss->bGoodsTypeNum) : std::span<const int32_t>();
    }
    const auto* customer = config<MallCustomerConfigData>().GetCustomerCfgByID(customerId);
    return customer ? std::span(customer->aiGoodsType, customer->bGoodsTypeNum) : std::span<const int32_t>();
}

}  // namespace

// --- The customers.

const LayoutBinding MallCustomerUnsatisfiedTableViewItem::layout{
    "mallPanelUnsatisfied_avatarItemLayer",
    "mall/UI/Panel/PanelResult/mallPanelUnsatisfied_avataItem.ccbi",
    {member<&MallCustomerUnsatisfiedTableViewItem::avatarHolder>("avatarHolder"),
     member<&MallCustomerUnsatisfiedTableViewItem::tfNumber>("tfNumber")},
    {}};

void MallCustomerUnsatisfiedTableViewItem::setData(int customerId, int count) {
    // The head is made when the cell is first filled and then just changed, so filling the cell
    // again puts no second head on it.
    if (!head_) {
        head_ = HeadIcon::create();
        head_->setHolder(avatarHolder);
    }
    const int picture = pictureOf(customerId);
    // Picture 12 gives "mall/role/12_avatar.png". A 0, for an id that no table has, gives the
    // default head.
    picture ? head_->setIcon(engine::formatText("mall/role/%d_avatar.png", {picture})) : head_->setDefaultIcon();
    tfNumber->setText(engine::formatText("%d", {count}));
}

void MallCustomerUnstatisfiedTableView::setData(const std::map<int, int>& customers) {
    // Copied into a vector because cells are filled by row number, which a map can't be asked for.
    // The order by id is kept.
    customers_.assign(customers.begin(), customers.end());
    reload();
}

void MallCustomerUnstatisfiedTableView::fillCell(engine::TableCell* cell, int row) {
    const auto [customerId, count] = customers_[static_cast<size_t>(row)];
    static_cast<MallCustomerUnsatisfiedTableViewItem*>(cell)->setData(customerId, count);
}

// --- The window.

const LayoutBinding CustomerUnsatisfiedDialog::layout{
    "mallPanelUnsatisfied_layer",
    "mall/UI/Panel/PanelResult/mallPanelUnsatisfied.ccbi",
    {member<&CustomerUnsatisfiedDialog::avatarHolder>("avatarHolder"),
     member<&CustomerUnsatisfiedDialog::iconHolder>("iconHolder"),
     member<&CustomerUnsatisfiedDialog::tfNum>("tfNum")},
    {},
    &AbstractDialog::layout};

void CustomerUnsatisfiedDialog::_initUI() {
    AbstractDialog::_initUI();
    people_ = ListLayer::createIn<MallCustomerUnstatisfiedTableView>(avatarHolder);
    goods_ = ListLayer::createIn<MallClassThingTable>(iconHolder);
}

void CustomerUnsatisfiedDialog::_beforeShow() {
    int people = 0;
    // Adds up people, not kinds: with 2 customers of id 3 and 5 of id 7 the number is 7, while the
    // list has two cells.
    for (const auto& [customerId, count] : customers_) people += count;
    tfNum->setText(engine::formatText("%d", {people}));
    people_->setData(customers_);
    goods_->setData(wantedGoods());
}

std::vector<int> CustomerUnsatisfiedDialog::wantedGoods() const {
    std::vector<int> goods;
    for (const auto& [customerId, count] : customers_) {
        for (const int type : wishesOf(customerId)) {
            // A kind that several customers want is listed once, where it was first met: wishes of
            // 1, 2 and then 2, 3 give 1, 2, 3.
            if (std::ranges::find(goods, type) == goods.end()) goods.push_back(type);
        }
    }
    return goods;
}
