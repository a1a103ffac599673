/*
 * Lets the player choose with a slider how many gift boxes of one kind to open. The caller hands
 * over the gifts before showing the dialog; _beforeShow starts the slider with their count, and
 * each update of the chosen number passes through _updateOpenNum. Opening hands id and number to
 * the storage module, and closing empties the record.
 */
#include "Classes/funcmodules/CommUI/popup/ItemOpenDialog.h"

#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MaterialConfigData.h"

const LayoutBinding ItemOpenDialog::layout{
    "panelNewObject_giftOpenLayer",
    "UI/Panel/panelNewObject/panelNewObject_giftOpen.ccbi",
    {member<&ItemOpenDialog::sliderRuler>("sliderRuler"), member<&ItemOpenDialog::sliderBar>("sliderBar"),
     member<&ItemOpenDialog::sliderThumb>("sliderThumb"), member<&ItemOpenDialog::name>("name"),
     member<&ItemOpenDialog::tfNumber>("tfNumber"), member<&ItemOpenDialog::imgNormalHolder>("imgNormalHolder"),
     member<&ItemOpenDialog::tfOpenNum>("tfOpenNum"), member<&ItemOpenDialog::btnOpen>("btnOpen")},
    {button<&ItemOpenDialog::pressReduce>("pressReduce"), button<&ItemOpenDialog::pressAdd>("pressAdd"),
     button<&ItemOpenDialog::pressOpen>("pressOpen"), button<&ItemOpenDialog::pressDetail>("pressDetail")},
    &AbstractDialog::layout};

void ItemOpenDialog::_initUI() {
    AbstractDialog::_initUI();
    // The base call stays first, because the slider is built from nodes that the layout binds.
    slider_.build(sliderRuler, sliderBar, sliderThumb, {this, &ItemOpenDialog::_updateOpenNum});
}

void ItemOpenDialog::_beforeShow() {
    const int itemId = static_cast<int>(gifts_.dwAcceID);
    slider_.start(static_cast<int>(gifts_.dwCount));
    picture_.show(imgNormalHolder, itemId);
    // This is the number owned, not the number chosen: with 5 boxes and the slider at 3 it reads
    // "x5", while tfOpenNum reads "3".
    tfNumber->setText("x" + std::to_string(gifts_.dwCount));
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(itemId);
    if (material) name->setText(material->szName);
}

void ItemOpenDialog::_beforeClose() {
    gifts_ = {};
}

void ItemOpenDialog::_updateOpenNum() {
    const int number = slider_.whole();
    tfOpenNum->setText(std::to_string(number));
    // With 0 chosen there is nothing to open, so pressOpen cannot be reached by the button.
    btnOpen->setEnabled(number > 0);
}

void ItemOpenDialog::pressOpen() {
    // Has to come before show(false), since _beforeClose empties gifts_ and the id would be lost.
    storage()->showGiftOpenAnimation(
        {.iItemID = static_cast<int>(gifts_.dwAcceID), .iItemNumber = slider_.whole()});
    show(false);
}

void ItemOpenDialog::pressDetail() {
    storage()->showGiftDropDialog(static_cast<int>(gifts_.dwAcceID));
}
