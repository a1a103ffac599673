/*
 * Fills the mansion's upgrade window from the player's building record and the config rows of the
 * present and the next level, and turns a press on a payment button into an upgrade request.
 * updateDialog does the showing: it writes the present values, lets _showMaxLevel choose the
 * visible groups, then has showNextLevel and showPrices decide which buttons work. Each payment
 * runs from its press method through a question to upgrade, which sends the request and closes the
 * window. Paying with cards also needs room on the map and may move the mansion first.
 */
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionUpgradeDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"

using engine::formatText;
using engine::Point;

namespace {

constexpr int upgradeText = 599, cardText = 603;

// Looked up again at each use, so a callback that runs after a question sees the level of that
// moment, not the one from when the button was pressed.
const PelkoProtocol::OneBuildingInfo& mansion() {
    return DataManager::getInstance()->getCityData()->getMainBuildingInfo();
}

// Takes several labels because the layout has twins, such as tfSize and tfSizeNew. Both are
// written, whichever group is visible.
void write(int number, std::initializer_list<engine::Label*> labels) {
    for (engine::Label* label : labels) label->setText(std::to_string(number));
}
void writeSize(const tagBuildingUpgrade_Client& row, std::initializer_list<engine::Label*> labels) {
    for (engine::Label* label : labels) label->setText(formatText("%dx%d", {row.bWidth, row.bHeight}));
}

}  // namespace

const LayoutBinding MansionUpgradeDialog::layout{
    "panelOffice_packageLayer",
    "UI/Panel/panelOffice/panelOffice_office.ccbi",
    {member<&MansionUpgradeDialog::tfCurrentLevel>("tfCurrentLevel"),
     member<&MansionUpgradeDialog::tfCurrentLevelNew>("tfCurrentLevelNew"),
     member<&MansionUpgradeDialog::tfSize>("tfSize"),
     member<&MansionUpgradeDialog::tfSizeNew>("tfSizeNew"),
     member<&MansionUpgradeDialog::tfProsValue>("tfProsValue"),
     member<&MansionUpgradeDialog::tfNextLevel>("tfNextLevel"),
     member<&MansionUpgradeDialog::tfCurrentLevelNewNext>("tfCurrentLevelNewNext"),
     member<&MansionUpgradeDialog::tfNextSize>("tfNextSize"),
     member<&MansionUpgradeDialog::tfSizeNewNext>("tfSizeNewNext"),
     member<&MansionUpgradeDialog::tfProsValueNext>("tfProsValueNext"),
     member<&MansionUpgradeDialog::tfUnlockLevel>("tfUnlockLevel"),
     member<&MansionUpgradeDialog::tfFriend>("tfFriend"),
     member<&MansionUpgradeDialog::tfGreen>("tfGreen"),
     member<&MansionUpgradeDialog::tipAlertInfo>("tipAlertInfo"),
     member<&MansionUpgradeDialog::tfAlertInfo>("tfAlertInfo"),
     member<&MansionUpgradeDialog::btnBuyGold>("btnBuyGold"),
     member<&MansionUpgradeDialog::btnBuyDiamond>("btnBuyDiamond"),
     member<&MansionUpgradeDialog::tfOldCostGold>("tfOldCostGold"),
     member<&MansionUpgradeDialog::tfOldCostDiamond>("tfOldCostDiamond"),
     member<&MansionUpgradeDialog::btnBuyUpgrade>("btnBuyUpgrade"),
     member<&MansionUpgradeDialog::tfCostCard>("tfCostCard"),
     member<&MansionUpgradeDialog::tfCostGold>("tfCostGold"),
     member<&MansionUpgradeDialog::tfReputationCard>("tfReputationCard"),
     member<&MansionUpgradeDialog::imgHolderCurrent>("imgHolderCurrent"),
     member<&MansionUpgradeDialog::imgHolderNext>("imgHolderNext"),
     member<&MansionUpgradeDialog::maxLevelInfo>("maxLevelInfo"),
     member<&MansionUpgradeDialog::imgMaxLevelBuilding>("imgMaxLevelBuilding"),
     member<&MansionUpgradeDialog::max_info>("max_info"),
     member<&MansionUpgradeDialog::leftLowLevelAreaLabel>("leftLowLevelAreaLabel"),
     member<&MansionUpgradeDialog::rightLowLevelAreaLabel>("rightLowLevelAreaLabel"),
     member<&MansionUpgradeDialog::nextLevelInfo>("nextLevelInfo"),
     member<&MansionUpgradeDialog::leftHighLevelAreaLabel>("leftHighLevelAreaLabel"),
     member<&MansionUpgradeDialog::rightHighLevelAreaLabel>("rightHighLevelAreaLabel"),
     member<&MansionUpgradeDialog::imgNextNewBuilding>("imgNextNewBuilding"),
     member<&MansionUpgradeDialog::imgNewLevelupFont>("imgNewLevelupFont"),
     member<&MansionUpgradeDialog::imgNewAwardFont>("imgNewAwardFont"),
     member<&MansionUpgradeDialog::old_upgrade_group>("old_upgrade_group"),
     member<&MansionUpgradeDialog::new_upgrade_group>("new_upgrade_group"),
     member<&MansionUpgradeDialog::btnRedPacket>("btnRedPacket"),
     member<&MansionUpgradeDialog::buildCardTop>("buildCardTop"),
     member<&MansionUpgradeDialog::buildCardBottom>("buildCardBottom")},
    {button<&MansionUpgradeDialog::_pressGold>("pressBuyGold"),
     button<&MansionUpgradeDialog::_pressDiamond>("pressBuyDiamond"),
     button<&MansionUpgradeDialog::_pressUpgrade>("pressUpgrade"),
     button<&MansionUpgradeDialog::_pressHelp>("pressHelp"),
     button<&MansionUpgradeDialog::_pressBuildCardTop>("pressBuildCardTop"),
     button<&MansionUpgradeDialog::_pressBuildCardBottom>("pressBuildCardBottom")},
    &MansionPage::layout};

// Rows are keyed by building id and level. A null row for the level above the present one is what
// the window takes as the sign that the mansion is fully grown.
const tagBuildingUpgrade_Client* MansionUpgradeDialog::rowOf(int level) {
    return config<BuildingConfigData>().getBuildingUpgradeByKey(static_cast<int>(mansion().dwID), level);
}

// Looks at the level to be reached, not the present one. If the parameter were 10, a mansion of
// level 9 would already pay with cards (9 + 1 >= 10), one of level 8 would not.
bool MansionUpgradeDialog::paysWithCards() {
    return mansion().wLevel + 1 >= gameParameter(parameters::buildingCardLevel);
}

void MansionUpgradeDialog::_beforeShow() {
    MansionPage::_beforeShow();
    constexpr int mansionSeen = 123;
    // Must come before updateGuide, which reads the visibility of btnHelp that is set in here.
    updateDialog();
    quests()->SendFinishCondRequest(mansionSeen);
    updateGuide();
}

void MansionUpgradeDialog::onBtnClose(engine::Node* sender) {
    // While the guide forbids it, a press on the close button does nothing.
    if (guideAllows()) MansionPage::onBtnClose(sender);
}

// --- What it shows.

void MansionUpgradeDialog::updateDialog() {
    const int level = mansion().wLevel;
    const auto* const present = rowOf(level);
    const auto* const next = rowOf(level + 1);
    // Without a building id there is no mansion to describe, so the window is left as it was.
    if (!mansion().dwID) return;
    showTabs();
    btnRedPacket->setEnabled(false);
    write(level, {tfCurrentLevel, tfCurrentLevelNew});
    write(player()->getBuildingCard(), {tfReputationCard});
    if (present) {
        writeSize(*present, {tfSize, tfSizeNew});
        write(present->dwProsperity, {tfProsValue});
    }
    showPicture(imgHolderCurrent, 0, true);
    btnHelp->setVisible(paysWithCards());
    // Has to run before showNextLevel. It enables btnBuyUpgrade for any mansion that can still
    // grow, and showPrices then narrows that down by conditions and price; in the other order a
    // button that should be off would be on again.
    _showMaxLevel(!next);
    if (next) showNextLevel(*next);
}

// The sprite is made at the first call for a holder and found again by its tag afterwards, so
// repeated updates reuse one picture. It stands with its foot on the middle of the holder's lower
// edge.
void MansionUpgradeDialog::showPicture(engine::Node* holder, int level, bool visible) {
    constexpr int pictureTag = 1;
    auto* picture = static_cast<engine::Sprite*>(holder->childByTag(pictureTag));
    if (!picture) {
        picture = engine::Sprite::create();
        picture->setAnchor({0.5f, 0});
        picture->setPosition({holder->contentSize().width / 2, 0});
        holder->addChild(picture, 0, pictureTag);
    }
    const int id = static_cast<int>(mansion().dwID);
    PelkoUtil::SetMansionSpriteWithSkin(picture, level, 0);
    // Undoes the scale that the building has on the map: 0.5 there gives 2 here. The floor of 0.1
    // prevents a division by zero and limits the enlargement to 10.
    picture->setScale(1 / std::max(0.1f, PelkoUtil::getBuildingImgScale(id, mansion().wLevel)));
    picture->setVisible(visible);
}

void MansionUpgradeDialog::showNextLevel(const tagBuildingUpgrade_Client& next) {
    constexpr int lowLevel = 46, fewFriends = 47;
    // The levels that bring cards or skins hide their picture. _showMaxLevel shows
    // imgNextNewBuilding for the same two levels in its place.
    const bool isSurprise = next.bLevel == gameParameter(parameters::buildingCardLevel) ||
                            next.bLevel == gameParameter(parameters::mansionSkinLevel);
    showPicture(imgHolderNext, next.bLevel, !isSurprise);
    write(next.bLevel, {tfNextLevel, tfCurrentLevelNewNext});
    writeSize(next, {tfNextSize, tfSizeNewNext});
    write(next.dwProsperity, {tfProsValueNext});
    write(next.bNeedLevel, {tfUnlockLevel});
    write(next.dwNeedFriends, {tfFriend});
    write(next.iGreen, {tfGreen});

    const bool levelOk = player()->getCurLevel() >= next.bNeedLevel;
    const bool friendsOk = friends()->getAllFriendsNum() >= next.dwNeedFriends;
    // One tip serves both conditions, and the level goes first: if level and friends are both
    // lacking, the text is about the level. When both are met the text is still set, but the tip
    // is hidden.
    tipAlertInfo->setVisible(!levelOk || !friendsOk);
    tfAlertInfo->setText(gameText(levelOk ? fewFriends : lowLevel));
    showPrices(next, levelOk && friendsOk);
}

// The column iDiamond has two meanings: the number of building cards once cards are the way to
// pay, and the price in diamonds before that. The gold price comes from iGold in both cases.
void MansionUpgradeDialog::showPrices(const tagBuildingUpgrade_Client& next, bool mayGrow) {
    const Price gold{BASEINFO_TYPE_GOLD, next.iGold};
    if (paysWithCards()) {
        const bool cardsOk = player()->getBuildingCard() >= next.iDiamond;
        tfCostCard->setText(formatText("%d/%d", {player()->getBuildingCard(), next.iDiamond}));
        UIUtil::SetTextColor(tfCostCard, cardsOk);
        gold.show(tfCostGold);
        // Cards and gold are paid together, so both must suffice, besides the player's level and
        // friends. With 3 cards of 5 the label reads "3/5" and the button stays off.
        btnBuyUpgrade->setEnabled(mayGrow && cardsOk && gold.isInReach());
    } else {
        const Price diamonds{BASEINFO_TYPE_DIAMOND, next.iDiamond};
        gold.show(tfOldCostGold);
        diamonds.show(tfOldCostDiamond);
        // Gold and diamonds are alternatives here, so each button depends on its own price alone.
        btnBuyGold->setEnabled(mayGrow && gold.isInReach());
        btnBuyDiamond->setEnabled(diamonds.isInReach());  // who pays with diamonds needn't meet the conditions
    }
}

// Sets the visibility of everything that depends on the way to pay or on whether a next level
// exists. It runs at each update, so each element is set both ways and nothing stays behind from
// an earlier level.
void MansionUpgradeDialog::_showMaxLevel(bool isHighest) {
    const int next = mansion().wLevel + 1;
    const bool cards = paysWithCards();
    // True for a single level, while paysWithCards stays true from there on. If the parameter were
    // 10, both would hold at level 9, but only paysWithCards at level 10.
    const bool bringsCards = next == gameParameter(parameters::buildingCardLevel);
    const bool bringsSkins = next == gameParameter(parameters::mansionSkinLevel);
    maxLevelInfo->setVisible(isHighest);
    imgMaxLevelBuilding->setVisible(isHighest);
    imgHolderNext->setVisible(!isHighest);
    max_info->setVisible(false);
    imgNewLevelupFont->setVisible(bringsCards);
    imgNewAwardFont->setVisible(bringsSkins);
    imgNextNewBuilding->setVisible(bringsCards || bringsSkins);
    // At most one of the two groups is seen, and neither at the highest level, where there is
    // nothing left to buy.
    old_upgrade_group->setVisible(!cards && !isHighest);
    new_upgrade_group->setVisible(cards && !isHighest);
    btnBuyUpgrade->setEnabled(!isHighest);
    leftLowLevelAreaLabel->setVisible(!cards);
    rightLowLevelAreaLabel->setVisible(!cards);
    nextLevelInfo->setVisible(!cards);
    leftHighLevelAreaLabel->setVisible(cards);
    rightHighLevelAreaLabel->setVisible(cards && !isHighest);
}

void MansionUpgradeDialog::updateGuide() {
    constexpr int lastLevel = 9;
    // The help button is visible only when the next level costs cards, so the hint waits for that,
    // and it no longer appears above level 9.
    if (btnHelp->visible() && mansion().wLevel <= lastLevel) pointAtHelp("MansionUpgradeGuide", upgradeText);
}

void MansionUpgradeDialog::_pressHelp() {
    explain(upgradeText);
}
void MansionUpgradeDialog::_pressBuildCardTop() {
    // Both card buttons explain the same text; they differ in the node it is placed by and in the
    // offset.
    UIUtil::PressHelp(nullptr, 0, cardText, buildCardTop, engine::Align::left, -20);
}
void MansionUpgradeDialog::_pressBuildCardBottom(engine::Node* sender, unsigned event) {
    UIUtil::PressRightUpTips(sender, event, cardText, buildCardBottom, engine::Align::left, 27);
}

// --- Growing.

void MansionUpgradeDialog::upgrade(Payment payment) {
    // The request names the building by dwSeq, whereas the config rows are found by dwID. The
    // window closes at once, without waiting for the server's answer.
    townItems()->sendBuildingUpgradeRequest(mansion().dwSeq, payment);
    show(false);
}

void MansionUpgradeDialog::_pressGold() {
    const auto* const next = rowOf(mansion().wLevel + 1);
    // Without a next row there is no price to ask about, and the row is read below, so this check
    // has to come first.
    if (!guideAllows(GUIDE_UPGRADE_MANSION) || !next) return;
    constexpr int askToPayGold = 48;
    // The callback keeps a bare pointer to this dialog, so the dialog has to outlive the question.
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(
        gameText(askToPayGold, {next->iGold}),
        {[this](int result, engine::Object*) { _onUpgradeByGold(result); }});
    fire("clickUpgradeMansion");
}

void MansionUpgradeDialog::_onUpgradeByGold(int result) {
    // The guide is asked again because the answer is a step of its own, bound to this very
    // building. If it refuses, the window closes whatever the answer was; otherwise anything but
    // OK leaves it open.
    if (!guideAllows(GUIDE_ASK_UPGRADE, static_cast<int>(mansion().dwSeq), 1)) {
        show(false);
    } else if (result == MESSAGE_BOX_OK) {
        upgrade(withGold);
    }
}

void MansionUpgradeDialog::_pressDiamond() {
    const auto* const next = rowOf(mansion().wLevel + 1);
    // The guide is asked without a step, unlike for gold and cards, which name
    // GUIDE_UPGRADE_MANSION. Level and friends aren't checked, as diamonds buy the upgrade without
    // them.
    if (!guideAllows() || !next) return;
    constexpr int question = 49;
    // The price goes along with the question, and upgrade runs only as the continuation of
    // askThenPay.
    askThenPay(gameText(question, {next->iDiamond}), {BASEINFO_TYPE_DIAMOND, next->iDiamond},
               [this] { upgrade(withDiamonds); });
}

void MansionUpgradeDialog::_pressUpgrade() {
    const auto* const next = rowOf(mansion().wLevel + 1);
    if (!guideAllows(GUIDE_UPGRADE_MANSION) || !next) return;
    constexpr int askToPayCardsAndGold = 586;
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(
        gameText(askToPayCardsAndGold, {next->iDiamond, next->iGold}),
        {[this](int result, engine::Object*) { _onUpgradeByBuildCardAndGold(result); }});
    fire("clickUpgradeMansion");
}

void MansionUpgradeDialog::_onUpgradeByBuildCardAndGold(int result) {
    if (!guideAllows(GUIDE_ASK_UPGRADE, static_cast<int>(mansion().dwSeq), 1)) return show(false);
    if (result != MESSAGE_BOX_OK) return;
    // A marker for "no new place". _isUpgradeAreaEnough leaves it untouched when the size doesn't
    // change, and then no move is sent.
    constexpr Point nowhere{99999, 99999};
    Point place = nowhere;
    if (!_isUpgradeAreaEnough(place)) return offerToMakeRoom();
    MapItem* const item = townItems()->getMapItemById(CityData::mansionId);
    if (!item) return;
    // The move is sent before the upgrade. The other way round, the larger mansion would be
    // requested at a spot where it may not fit.
    if (place != nowhere && place != item->getTilePos()) townItems()->SendMoveMainItem(place);
    upgrade(withCards);
}

bool MansionUpgradeDialog::_isUpgradeAreaEnough(Point& place) {
    const auto* const present = rowOf(mansion().wLevel);
    const auto* const next = rowOf(mansion().wLevel + 1);
    if (!present || !next) return false;
    // With an unchanged footprint the mansion fits where it stands, so the map isn't searched and
    // `place` keeps the caller's value.
    if (present->bWidth == next->bWidth && present->bHeight == next->bHeight) return true;
    MapItem* const item = townItems()->getMapItemById(CityData::mansionId);
    if (!item) return false;
    // Besides both sizes the search gets the number of additional tiles: growing from 4x4 to 5x5
    // needs 25 - 16 = 9.
    const bool fits = MapMgr::GetInstance()->IsGridSpaceEnough(
        item->getTilePos(), present->bWidth, present->bHeight, next->bWidth, next->bHeight,
        next->bWidth * next->bHeight - present->bWidth * present->bHeight, place);
    // If there is room, `IsGridSpaceEnough` frees the mansion's tiles. It takes them again, since it stays there
    // unless the server agrees to the upgrade.
    item->setTileState(item->getTilePos(), item->getTileSize());
    // The result was kept in a variable because the tiles had to be taken again before returning,
    // whether or not there was room.
    return fits;
}

void MansionUpgradeDialog::offerToMakeRoom() {
    constexpr int needsMoreRoom = 592;
    // Only if the player agrees does the town go into move mode and this window close; otherwise
    // it stays open and no upgrade is sent.
    askThen(gameText(needsMoreRoom), [this] {
        MainUIMgr::getUI()->ShowMoveModeByOtherEvent();
        show(false);
    });
}
