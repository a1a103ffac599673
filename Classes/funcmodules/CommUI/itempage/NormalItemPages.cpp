/*
 * Fills the pages that share the normalInfo layout. Each page's _initUI hides the nodes that it
 * has no use for, and SetData then writes the picture and the number for each item. The building
 * page adds its size and values, and the props page extends the attribute page with a description.
 */
#include "Classes/funcmodules/CommUI/itempage/NormalItemPages.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;

namespace {

constexpr auto rootClass = "panelNewObjMulti_normalInfo_layer";
constexpr auto file = "UI/Panel/panelNewObject/panelNewObjectMulti_normalInfo.ccbi";
constexpr int mayorsTime = 19;  // an attribute that is counted in seconds

// A count of 20 becomes "+20"; only mayorsTime is written out as a time.
std::string amount(int itemId, int count) {
    if (itemId != mayorsTime) return formatText("+%d", {count});
    return "+" + PelkoUtil::toDayHHMMSSInChinese(count, 2);
}

}  // namespace

const LayoutBinding BuildingNewItemPage::layout{
    rootClass,
    file,
    {member<&BuildingNewItemPage::pictureHolder>("imgBuildingHolder"),
     member<&BuildingNewItemPage::tfSize>("tfSize"), member<&BuildingNewItemPage::tfPros>("tfPros"),
     member<&BuildingNewItemPage::tfGreen>("tfGreen")},
    {},
    &BaseNewItemPage::layout};

void BuildingNewItemPage::SetData(int itemId, int count) {
    const auto* building = config<BuildingConfigData>().getBuildingConfigByID(itemId);
    if (!building) return;
    showPicture(PelkoUtil::getMapItemIconPath(itemId, 1), PelkoUtil::getShopBuildingIconScale(building));
    setText(tfNumber, amount(itemId, count));
    // The height comes first: 2 high and 3 wide reads "2x3".
    setText(tfSize, formatText("%dx%d", {building->bHeight, building->bWidth}));
    setNumber(tfPros, building->dwProsperity);
    setNumber(tfGreen, building->iGreen);
}

const LayoutBinding PictureItemPage::layout{
    rootClass,
    file,
    {member<&PictureItemPage::pictureHolder>("imgNormalHolder"), member<&PictureItemPage::tfSize>("tfSize")},
    {},
    &BaseNewItemPage::layout};

void PictureItemPage::_initUI() {
    // Comes first, since the nodes are bound here and setVisible passes over those that are
    // missing.
    BaseNewItemPage::_initUI();
    setVisible(tfSize, false);
    setVisible(infoGroup, false);
}
// Ignores the wish, so that a window that asks for the facts can't bring up a group with nothing
// in it.
void PictureItemPage::SetInfoGroupVisible(bool) {
    setVisible(infoGroup, false);
}

void AttributeNewItemPage::SetData(int itemId, int count) {
    constexpr float besideTheCoin = 76;
    showPicture(PelkoUtil::GetIconPathByID(itemId));
    // Set for each item, because the page is kept between items: the time gets 0, and the other
    // attributes get 76.
    if (tfNumber) tfNumber->setRoom(itemId == mayorsTime ? 0 : besideTheCoin);
    setText(tfNumber, amount(itemId, count));
}

const LayoutBinding PropsNewItemPage::layout{
    rootClass,
    file,
    {member<&PropsNewItemPage::tfInfo>("tfInfo"), member<&PropsNewItemPage::valueGroup>("valueGroup")},
    {},
    &PictureItemPage::layout};

void PropsNewItemPage::_initUI() {
    // Passes over PictureItemPage's version, which would hide the info group. Here that group
    // follows SetInfoGroupVisible.
    BaseNewItemPage::_initUI();
    setVisible(tfSize, false);
    setVisible(valueGroup, false);
}
void PropsNewItemPage::SetData(int itemId, int count) {
    AttributeNewItemPage::SetData(itemId, count);
    setText(tfInfo, PelkoUtil::getDescByItemID(itemId));
}

void DefaultNewItemPage::SetData(int, int count) {
    showPicture("icon/defaultImg.png");
    setText(tfNumber, formatText("+%d", {count}));
}

void SkinItemPage::SetData(int itemId, int) {
    // Each skin class sets its own limit: 1.5 lets a small picture grow, while 0.7 keeps it below
    // its own size even in a larger holder.
    showPicture(PelkoUtil::GetIconPathByID(itemId), maximum_);
    setText(tfNumber, "");
}
