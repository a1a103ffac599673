/*
 * Fills the windows that announce news in the malls. Both kinds of window fetch their ids just
 * before showing and hand them to showNews, which picks title and text and turns the ids into
 * cards. Goods are looked up by the current mall level, while customers come from setData, which
 * must therefore run before the window is shown.
 */
#include "Classes/innergame/mall/CommonDialogModule/MallUnlockDialogs.h"

#include "Classes/funcmodules/CommUI/popup/MoreItemsTableView.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

const LayoutBinding MallUnlockDialog::layout{
    "panelMallNewObjct_layer",
    "mall/UI/Panel/PanelShareLevelup/panelMallNewObject.ccbi",
    {member<&MallUnlockDialog::listRect>("listRect"), member<&MallUnlockDialog::infoGroup>("infoGroup"),
     member<&MallUnlockDialog::tfInfo>("tfInfo"), member<&MallUnlockDialog::titleNewGoods>("titleNewGoods"),
     member<&MallUnlockDialog::titleNewCustomer>("titleNewCustomer")},
    {},
    &ShareDialog::layout};

void MallUnlockDialog::_initUI() {
    ShareDialog::_initUI();
    list_ = ListLayer::createIn<MoreItemsTableView>(listRect);
}

// Sharing is offered only while the game parameter is above 0.
bool MallUnlockDialog::canShare() const {
    return gameParameter(parameters::sharing) > 0;
}

void MallUnlockDialog::showNews(const std::vector<int>& ids, bool isGoods) {
    constexpr int textGoods = 440, textCustomer = 441;
    // Both titles are set on each call, so exactly one of them shows whatever was visible before.
    titleNewGoods->setVisible(isGoods);
    titleNewCustomer->setVisible(!isGoods);
    tfInfo->setText(gameText(isGoods ? textGoods : textCustomer));
    std::vector<tagGeneralThing> cards;
    for (const int id : ids) cards.push_back({.dwItemID = id});
    list_->setData(cards);
    list_->setOffIndexByNum(static_cast<int>(cards.size()));
}

void MallLevelUnlockDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    const int level = malls()->getMallData()->getMyMallLevel();
    // The lookup may give null, which becomes an empty list of cards.
    const std::vector<int>* goods = MallCommonDialogMgr::GetInstance()->GetMallUnlockGoodsData(level);
    showNews(goods ? *goods : std::vector<int>{}, true);
}

void MallLevelCustomerUnlockDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    showNews(customers_, false);
}
