/*
 * Fills the pages for the goods and customers of the mall. The goods page has two faces, chosen by
 * the count: a number for goods received, or a note for goods newly on sale. The customer page
 * adds a list of wishes to the nodes that the base class builds, and SetData refills it for each
 * customer.
 */
#include "Classes/funcmodules/CommUI/itempage/MallItemPages.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingTable.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"

namespace {

constexpr int textNewGoods = 442;

}  // namespace

const LayoutBinding MallGoodsItemPage::layout{
    "panelNewObjMulti_goods_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_goods.ccbi",
    {member<&MallGoodsItemPage::pictureHolder>("imgNormalHolder"), member<&MallGoodsItemPage::tfSize>("tfSize"),
     member<&MallGoodsItemPage::tfInfo>("tfInfo")},
    {},
    &BaseNewItemPage::layout};

void MallGoodsItemPage::SetData(int itemId, int count) {
    const bool isNews = count < 1;  // the player hasn't got the goods, but they are on sale from now on
    // Goods that the table lacks get no note, but their picture is still tried.
    const bool isKnown = config<MallConfigData>().GetGoodsConfigByID(itemId);
    setText(tfSize, "");
    setText(tfInfo, isNews && isKnown ? gameText(textNewGoods) : "");
    setText(tfNumber, isNews ? "" : engine::formatText("x%d", {count}));
    // A count of 3 shows "x3" and hides the group; 0 shows the group without a number.
    setVisible(infoGroup, isNews);
    showPicture(PelkoUtil::GetIconPathByID(itemId));
}

const LayoutBinding MallCustomerItemPage::layout{
    "panelNewObjMulti_customer_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_customerInfo.ccbi",
    {member<&MallCustomerItemPage::pictureHolder>("imgNormalHolder"),
     member<&MallCustomerItemPage::iconHolder>("iconHolder"), member<&MallCustomerItemPage::tfSize>("tfSize")},
    {},
    &BaseNewItemPage::layout};

void MallCustomerItemPage::_initUI() {
    // Has to come first, because it binds iconHolder and tfSize.
    BaseNewItemPage::_initUI();
    setVisible(tfSize, false);
    constexpr float scale = 0.5f;
    wishes_ = ListLayer::createIn<MallClassThingTable>(iconHolder, scale);
}

void MallCustomerItemPage::SetData(int itemId, int) {
    const auto* customer = config<MallCustomerConfigData>().GetCustomerCfgByID(itemId);
    if (!customer) return;
    showPicture(engine::formatText("mall/role/%d_avatar.png", {customer->dwPicID}));
    // The two pointers bound a range: with a bGoodsTypeNum of 3 the list gets the first three
    // entries.
    if (wishes_) wishes_->setData({customer->aiGoodsType, customer->aiGoodsType + customer->bGoodsTypeNum});
}
