/*
 * Shows several gained items at once in a row of cards. The items are kept from showDialog until
 * the dialog has closed, and _beforeShow passes them to the list.
 */
#include "Classes/funcmodules/CommUI/popup/NewMoreItemsDialog.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/funcmodules/CommUI/popup/MoreItemsTableView.h"

const LayoutBinding NewMoreItemsDialog::layout{
    "panelNewObjectMultiLayer",
    "UI/Panel/panelNewObject/panelNewObjectMulti.ccbi",
    {member<&NewMoreItemsDialog::listRect>("listRect"), member<&NewMoreItemsDialog::infoGroup>("infoGroup")},
    {},
    &AbstractDialog::layout};

void NewMoreItemsDialog::showDialog(const std::vector<tagGeneralThing>& things) {
    if (things.empty()) return;
    things_ = things;
    show(true);
}

void NewMoreItemsDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MoreItemsTableView>(listRect);
}

void NewMoreItemsDialog::_beforeShow() {
    DeafSpot::underNews(this);
    infoGroup->setVisible(false);
    list_->setData(things_);
    // The count has to be that of the list just set, or the row would be placed wrongly.
    list_->setOffIndexByNum(static_cast<int>(things_.size()));
}

void NewMoreItemsDialog::_afterClose() {
    AbstractDialog::_afterClose();
    // The list works on its own copy, so clearing this one takes nothing from its cells.
    things_.clear();
}
