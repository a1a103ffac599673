/*
 * Shows the mansion's looks as a list of cards, one for each row of the config table, and asks the
 * server to put on the one pressed. A card works out from the player's data whether its skin is
 * owned or worn, so after a change it is enough to fill the cards again with freshDialog. The list
 * exists only from _initUI on, and the calls meant for outside check for it.
 */
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionSkinDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"

namespace {

constexpr int plainMansion = 0;

const tagMainBuildingClothes_Client* rowOf(int skinId) {
    return config<BuildingConfigData>().getMainBuildingClothes(skinId);
}

int bonusOf(const tagMainBuildingClothes_Client* row, int kind) {
    // Without a row there are no attributes to read, and the bonus is 0. The plain mansion relies
    // on this.
    return row ? skinBonus({row->astAttr, static_cast<size_t>(row->dwAttrNum)}, kind) : 0;
}

}  // namespace

// --- A skin.

const LayoutBinding MansionSkinItem::layout{
    "panelOffice_skinItemLayer",
    "UI/Panel/panelOffice/panelOffice_skinItem.ccbi",
    {member<&MansionSkinItem::tfBuilding>("tfBuilding"), member<&MansionSkinItem::tfGreen>("tfGreen")},
    {button<&MansionSkinItem::_onPressUse>("pressUse")},
    &SkinCard::layout};

void MansionSkinItem::setData(int skinId) {
    constexpr int prosperity = 13, greenPoints = 14;
    constexpr float onCard = 0.55f, widest = 110;
    skinId_ = skinId;
    const bool isPlain = skinId == plainMansion, isWorn = skinId == player()->GetCurMansionID();
    const auto* const row = isPlain ? nullptr : rowOf(skinId);
    // The plain mansion belongs to everyone. Any other skin needs both a row in the table and its
    // id among the player's skins.
    const bool isOwned = isPlain || (row && std::ranges::count(player()->GetBuildingClothes(), skinId));
    showSkin(isPlain ? gameText(texts::plainLook) : row ? row->szName : "", isWorn, isOwned);
    tfBuilding->setText(std::to_string(bonusOf(row, prosperity)));
    tfGreen->setText(std::to_string(bonusOf(row, greenPoints)));

    holder->setVisible(isPlain || row);
    // The plain mansion's picture follows the mansion's level, while a skin's is chosen by its id.
    if (isPlain) {
        const int level = DataManager::getInstance()->getCityData()->getMansionLevel();
        picture(onCard)->setPicture(PelkoUtil::GetMansionIconPath(level));
    } else {
        PelkoUtil::SetMansionSpriteWithSkin(picture(onCard), 0, skinId);
    }
    // From level 7 on the plain mansion would be wider than its card.
    engine::Sprite* const mansion = picture(onCard);
    // The narrower of two scales wins. A picture 150 wide would allow 0.73 and stays at 0.55; one
    // 300 wide is cut to about 0.37, which makes it 110 on the card. The limit starts to matter
    // above a width of 200. The picture must be set first, as its size is read here.
    mansion->setScale(std::min(onCard, widest / mansion->contentSize().width));
}

void MansionSkinItem::_onPressUse() {
    const auto* const row = rowOf(skinId_);
    // Too low a level is answered here without troubling the server. An id without a row has no
    // level to check, so its request goes out directly.
    if (row && player()->getCurLevel() < row->dwNeedLevel) {
        tell(gameText(texts::thisOpensAtLevel, {row->dwNeedLevel}));
    } else {
        townItems()->SendMainBuildingClothesRequest(skinId_);
    }
}

// --- The page.

const LayoutBinding MansionSkinDialog::layout{"panelOffice_skinLayer",
                                              "UI/Panel/panelOffice/panelOffice_skin.ccbi",
                                              {member<&MansionSkinDialog::contentHolder2>("contentHolder2")},
                                              {},
                                              &MansionPage::layout};

void MansionSkinDialog::_initUI() {
    MansionPage::_initUI();
    table_ = ListLayer::createIn<MansionSkinTable>(contentHolder2);
}

void MansionSkinDialog::_beforeShow() {
    MansionPage::_beforeShow();
    updateDialog();
}

void MansionSkinDialog::fetch() {
    constexpr int skinsSeen = 122;
    fetchAnew();
    quests()->SendFinishCondRequest(skinsSeen);
}

// Kept apart from fetch so that the skins can be asked for again without sending the quest
// condition a second time.
void MansionSkinDialog::fetchAnew() {
    townItems()->SendGetMainBuildingClothes();
}

void MansionSkinDialog::updateDialog() {
    std::vector<int> skins;
    for (const auto& row : config<BuildingConfigData>().getConfigBuildClothes()) skins.push_back(row.dwID);
    table_->setData(std::move(skins));
}

void MansionSkinDialog::freshDialog() {
    // Fills the existing cards again without building a new list of ids, and does nothing before
    // the list is made.
    if (table_) table_->freshData();
}

void MansionSkinDialog::seTVTouchEnabled(bool enabled) {
    if (table_) table_->getTableView()->setTouchEnabled(enabled);
}
