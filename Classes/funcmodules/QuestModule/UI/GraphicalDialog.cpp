/*
 * Loads the picture for the chosen type before the dialog shows, such as teach/7.png for type 7,
 * and fits it into its holder.
 */
#include "Classes/funcmodules/QuestModule/UI/GraphicalDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "engine/core/Format.h"
#include "engine/draw/Sprite.h"

const LayoutBinding GraphicalDialog::layout{
    "panelGuideLayer",
    "UI/Panel/panelGuide/panelGuide.ccbi",
    {member<&GraphicalDialog::imgHolder>("imgHolder"), member<&GraphicalDialog::img>("img")},
    {},
    &AbstractDialog::layout};

void GraphicalDialog::_beforeShow() {
    // Fitting needs a picture that was really set.
    if (!nodeType_ || !img->setPicture(engine::formatText("teach/%d.png", {nodeType_}))) return;
    PelkoUtil::fitInto(img, imgHolder->contentSize());
}
