/*
 * Shows one drawing's preview picture, looked up in the config by the index that SetShopIndex
 * stored. That index has to be set before the window is shown, because _beforeShow reads it. A
 * single sprite is made in _initUI and gets a new picture at each showing.
 */
#include "Classes/funcmodules/TownCopyModule/UI/TownCopyPreviewDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/TownCopyConfigData.h"
#include "engine/core/Format.h"

const LayoutBinding TownCopyPreviewDialog::layout{"panelMapSaving_previewLayer",
                                                  "UI/Panel/panelMapSaving/panelMapSaving_preview.ccbi",
                                                  {member<&TownCopyPreviewDialog::photoHolder>("photoHolder")},
                                                  {},
                                                  &AbstractDialog::layout};

void TownCopyPreviewDialog::_initUI() {
    AbstractDialog::_initUI();
    photo_ = engine::Sprite::create();
    photoHolder->addChild(photo_);
}

void TownCopyPreviewDialog::_beforeShow() {
    const tagDrawings_Client* drawing = config<TownCopyConfigData>().GetTownCopyCfgByID(shopIndex_);
    // The && keeps a null drawing from being read. A preview "a" with extension "png" gives
    // "icon/a.png".
    const bool isFound = drawing && photo_->setPicture(engine::formatText(
                                        "icon/%s.%s", {drawing->szPreview, drawing->szPreviewExt}));
    // The sprite is reused, so without this the picture of an earlier drawing would stay visible.
    photo_->setVisible(isFound);
    if (isFound) PelkoUtil::fitInto(photo_, photoHolder->contentSize());
}
