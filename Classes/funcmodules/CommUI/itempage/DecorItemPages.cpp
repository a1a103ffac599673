/*
 * Fills the pages of backgrounds and medals from their config tables. Each layout names its own
 * nodes and refers to the base layout for the common ones; the base class builds them, and SetData
 * only writes into them. An id that the table lacks leaves the page as it was.
 */
#include "Classes/funcmodules/CommUI/itempage/DecorItemPages.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/MedalConfigData.h"

const LayoutBinding ThemeNewItemPage::layout{
    "panelNewObjMulti_themeInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_themeBgInfo.ccbi",
    {member<&ThemeNewItemPage::pictureHolder>("imgBgHolder"), member<&ThemeNewItemPage::green>("green"),
     member<&ThemeNewItemPage::pros>("pros"), member<&ThemeNewItemPage::tfPros>("tfPros"),
     member<&ThemeNewItemPage::tfGreen>("tfGreen")},
    {},
    &BaseNewItemPage::layout};

void ThemeNewItemPage::SetData(int itemId, int) {
    const auto* background = config<BackgroundConfigData>().getBackgroundByIDInAll(itemId);
    if (!background) return;
    // A value of 0 hides the icon and empties the label, while 5 or -5 shows both.
    const auto showValue = [](engine::Node* icon, engine::Label* label, int value) {
        setVisible(icon, value);
        setText(label, value ? std::to_string(value) : "");
    };
    showValue(green, tfGreen, background->iGreen);
    showValue(pros, tfPros, background->dwProsperity);
    // coverHolder divides by the picture's size, so it needs one that has really loaded.
    if (showPicture(PelkoUtil::getBackgroundIconPath(itemId), PelkoUtil::anyScale)) coverHolder();
}

void ThemeNewItemPage::coverHolder() {
    const engine::Size room = pictureHolder->contentSize(), size = picture->contentSize();
    // Replaces the scale set by showPicture. The larger ratio leaves no gap: a 400 x 200 picture
    // in a 200 x 150 holder gets 0.75, not 0.5, and becomes 300 x 150.
    picture->setScale(std::max(room.width / size.width, room.height / size.height));
    picture->setAnchor({0, 1});
    picture->setPosition({0, room.height});
}

const LayoutBinding MedalNewItemPage::layout{
    "panelNewObjMulti_metalInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_metalInfo.ccbi",
    {member<&MedalNewItemPage::pictureHolder>("iconHolder"), member<&MedalNewItemPage::bg0>("bg0"),
     member<&MedalNewItemPage::bg1>("bg1"), member<&MedalNewItemPage::bg2>("bg2"),
     member<&MedalNewItemPage::bg3>("bg3")},
    {},
    &BaseNewItemPage::layout};

void MedalNewItemPage::SetData(int itemId, int) {
    const auto* medal = config<MedalConfigData>().getMedalCfgByID(itemId);
    if (!medal) return;
    // As a string_view, `==` compares the text and not the addresses. Grade "2" shows bg1 alone,
    // and a grade outside "1" to "4" hides all four.
    const std::string_view grade = medal->szGrade;
    setVisible(bg0, grade == "1");
    setVisible(bg1, grade == "2");
    setVisible(bg2, grade == "3");
    setVisible(bg3, grade == "4");
    showPicture(PelkoUtil::GetIconPathByID(itemId), PelkoUtil::anyScale);
}
