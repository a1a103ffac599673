/*
 * Shows what a gift holds: its description and a list of its contents. setData goes from the
 * gift's ID to its material, and from there to the drop scheme that lists the things.
 */
#include "Classes/funcmodules/GiftDropModule/GiftDropDialog.h"

#include "Classes/funcmodules/CommUI/popup/MoreItemsTableView.h"
#include "data/ConfigMgr.h"
#include "data/tables/DropConfig.h"
#include "data/tables/MaterialConfigData.h"

const LayoutBinding GiftDropDialog::layout{
    "panelCapsule_giftTipLayer",
    "UI/Panel/panelCapsule/panelCapsule_GiftTip.ccbi",
    {member<&GiftDropDialog::tfInformation>("tfInformation"), member<&GiftDropDialog::listRect>("listRect")},
    {},
    &AbstractDialog::layout};

void GiftDropDialog::_initUI() {
    AbstractDialog::_initUI();
    // setData fills this list, so it may be called only after this has run.
    list_ = ListLayer::createIn<MoreItemsTableView>(listRect);
}

void GiftDropDialog::setData(int giftId) {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(giftId);
    // An unknown gift leaves the window unchanged.
    if (!material) return;
    tfInformation->setText(material->szGiftDesc);
    const auto* box = config<DropConfig>().getGiftCfgDropBySchemeID(material->dwGiftDropID);
    if (!box) return;
    std::vector<tagGeneralThing> things;
    // Just the first dwRandomNum entries count. Possible things come first, then the certain ones:
    // 3 random and 2 fixed give 5 rows.
    for (const auto& chance : std::span(box->astRandom, static_cast<size_t>(box->dwRandomNum)))
        things.push_back({chance.dwItemID, chance.dwItemNum});
    things.insert(things.end(), box->astFixed, box->astFixed + box->bFixedNum);
    list_->setData(things);
}
