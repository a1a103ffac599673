/*
 * Lists the mansion's residents, those the player has and those he could still get. processData
 * merges his own with the config table into all_, sorts it and splits it into shown_ and hidden_.
 * updateDialog runs this and starts with the full list; the three filter buttons then only hand
 * one of the finished lists to the table, without rebuilding them.
 */
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionNpcDialog.h"

#include <algorithm>

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/NPCConfigData.h"

bool Npc_Show_Compare(const MansionNpcItemData& a, const MansionNpcItemData& b) {
    // false sorts before true, so the negated flags put new residents first, then owned ones, then
    // lower ids. A new one with id 40 comes before an owned 12, and that before a 3 that is
    // neither.
    return std::tuple(!a.isNew, !a.isOwned, a.npcId) < std::tuple(!b.isNew, !b.isOwned, b.npcId);
}

// --- A resident.

void showNpcPicture(engine::Node* holder, int npcId, bool isOwned) {
    constexpr int pictureTag = 1;
    constexpr engine::Colour own{255, 255, 255}, notOwned{130, 123, 118};
    // The picture is found again by its tag, so a holder used for several residents in turn keeps
    // one sprite. No other child of the holder may bear tag 1, as the cast takes it for a sprite.
    auto* picture = static_cast<engine::Sprite*>(holder->childByTag(pictureTag));
    if (!picture) {
        picture = engine::Sprite::create();
        picture->setAnchor({0.5f, 0});
        picture->setPosition({holder->contentSize().width / 2, holder->contentSize().height / 2});
        holder->addChild(picture, 0, pictureTag);
    }
    // A resident without a picture file gets the default icon, and not the one left over from
    // whoever was shown before.
    if (!picture->setPicture(engine::formatText("Npc/%d_ui.png", {npcId}))) {
        picture->setPicture("icon/default.png");
    }
    picture->setColour(isOwned ? own : notOwned);
}

const LayoutBinding MansionNpcItem::layout{
    "panelOffice_npcItemLayer",
    "UI/Panel/panelOffice/panelOffice_npcItem.ccbi",
    {member<&MansionNpcItem::iconNew>("iconNew"), member<&MansionNpcItem::iconSearch>("iconSearch"),
     member<&MansionNpcItem::mcLockBg>("mcLockBg"), member<&MansionNpcItem::iconShow>("iconShow"),
     member<&MansionNpcItem::holder>("holder"), member<&MansionNpcItem::tfName>("tfName")},
    {}};

void MansionNpcItem::setData(const MansionNpcItemData& npc) {
    // Each icon is set either way, never just switched on, so an item that is filled again keeps
    // nothing of the last resident.
    iconNew->setVisible(npc.isNew);
    iconShow->setVisible(npc.isShown);
    mcLockBg->setVisible(!npc.isOwned);
    iconSearch->setVisible(npc.isSearched);
    tfName->setText(config<NPCConfigData>().getNameByNpcID(npc.npcId));
    showNpcPicture(holder, npc.npcId, npc.isOwned);
}

// --- The list of residents.

void MansionNpcTable::cellTouched(engine::TableCell*, int row) {
    // The row is an index into the list last given to the table, so it fits whichever filter is
    // chosen.
    if (guideAllows()) townItems()->showNPCInfoDialog(data_[static_cast<size_t>(row)]);
}

// --- The page.

const LayoutBinding MansionNpcDialog::layout{
    "panelOffice_npcLayer",
    "UI/Panel/panelOffice/panelOffice_npc.ccbi",
    {member<&MansionNpcDialog::btnAll>("btnAll"), member<&MansionNpcDialog::btnOn>("btnOn"),
     member<&MansionNpcDialog::btnOff>("btnOff"), member<&MansionNpcDialog::tfNPCNumber>("tfNPCNumber"),
     member<&MansionNpcDialog::contentHolder2>("contentHolder2")},
    {button<&MansionNpcDialog::_pressAll>("pressAll"), button<&MansionNpcDialog::_pressOn>("pressOn"),
     button<&MansionNpcDialog::_pressOff>("pressOff")},
    &MansionPage::layout};

void MansionNpcDialog::_initUI() {
    constexpr int nobodyHere = 1298;
    MansionPage::_initUI();
    table_ = ListLayer::createIn<MansionNpcTable>(contentHolder2);
    table_->sayWhenEmpty(gameText(nobodyHere));
}

void MansionNpcDialog::_beforeShow() {
    constexpr int residentsSeen = 29;
    MansionPage::_beforeShow();
    updateDialog();
    quests()->SendFinishCondRequest(residentsSeen);
}

void MansionNpcDialog::refresh(bool hasNewTown) {
    // Without a new town the lists stay as they are, and so does the chosen filter.
    if (hasNewTown) updateDialog();
}

void MansionNpcDialog::processData() {
    const auto& table = config<NPCConfigData>();
    all_.clear();
    for (const auto& npc : player()->getListNPCInfo()) {
        const tagNPC_Client* row = table.getNpcConfigById(npc.iNPCID);
        // An owned resident is listed even if the config has no row for him; he just doesn't count
        // as new.
        all_.push_back(
            {.npcId = npc.iNPCID, .isNew = row && row->bNew, .isShown = npc.bShowFlag != 0, .isOwned = true});
    }
    for (const tagNPC_Client& row : table.getNpcConfig()) {
        constexpr int searched = 2, guest = 5;
        const bool isListed = row.dwKind == 1 || row.dwKind == searched || row.dwKind == guest;
        // Only three kinds are listed, and an id that is there already is skipped. The player's
        // own must therefore be added first, or they would appear as not owned.
        if (!isListed || std::ranges::count(all_, row.dwID, &MansionNpcItemData::npcId)) continue;
        all_.push_back({.npcId = row.dwID, .isNew = row.bNew != 0, .isSearched = row.dwKind == searched});
    }
    // Sorted before the split, so both partial lists inherit the order.
    std::ranges::sort(all_, Npc_Show_Compare);
    shown_.clear();
    hidden_.clear();
    for (const auto& npc : all_) (npc.isShown ? shown_ : hidden_).push_back(npc);
}

void MansionNpcDialog::updateDialog() {
    processData();
    showTabs();
    const auto owned = std::ranges::count(all_, true, &MansionNpcItemData::isOwned);
    // Owned out of all listed: 12 of 40 gives "12/40".
    tfNPCNumber->setText(engine::formatText("%d/%d", {static_cast<int>(owned), static_cast<int>(all_.size())}));
    // Every update goes back to the full list, whichever filter was chosen before.
    showOnly(btnAll, all_);
}

void MansionNpcDialog::_pressAll() {
    if (guideAllows()) showOnly(btnAll, all_);
}
void MansionNpcDialog::_pressOn() {
    if (guideAllows()) showOnly(btnOn, shown_);
}
void MansionNpcDialog::_pressOff() {
    if (guideAllows()) showOnly(btnOff, hidden_);
}

void MansionNpcDialog::showOnly(engine::Button* filter, const std::vector<MansionNpcItemData>& list) {
    // The chosen filter's button is disabled, which marks it and keeps it from being pressed
    // again, while the other two are enabled.
    for (engine::Button* each : {btnAll.get(), btnOn.get(), btnOff.get()}) each->setEnabled(each != filter);
    table_->setData(list);
}

void MansionNpcDialog::setMTTouchEnabled(bool enabled) {
    // The table exists only after _initUI, so an earlier call does nothing.
    if (table_) table_->getTableView()->setTouchEnabled(enabled);
}
