/*
 * Shows one resident from the copy that setData stored, and asks the server to bring him into town
 * or send him home. The buttons only send the request; the answer comes back through MapItemMgr to
 * updateNpcInfo, which swaps them. While the window is open, the list of residents takes no
 * touches.
 */
#include "Classes/funcmodules/MapItemModule/dialog/mansion/NPCInfoDialog.h"

#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/NPCConfigData.h"
#include "protocol/town/Land.records.h"

const LayoutBinding NPCInfoDialog::layout{
    "panelNPCInfoLayer",
    "UI/Panel/panelNPCInfo/panelNPCInfo.ccbi",
    {member<&NPCInfoDialog::tfName>("tfName"), member<&NPCInfoDialog::tfInfo>("tfInfo"),
     member<&NPCInfoDialog::tfWords>("tfWords"), member<&NPCInfoDialog::tfCondition>("tfCondition"),
     member<&NPCInfoDialog::tfProperty>("tfProperty"), member<&NPCInfoDialog::tfLike>("tfLike"),
     member<&NPCInfoDialog::tfHate>("tfHate"), member<&NPCInfoDialog::tfPros>("tfPros"),
     member<&NPCInfoDialog::holder>("holder"), member<&NPCInfoDialog::unLock>("unLock"),
     member<&NPCInfoDialog::showNpc>("showNpc"), member<&NPCInfoDialog::btnShow>("btnShow"),
     member<&NPCInfoDialog::btnUnshow>("btnUnshow")},
    {button<&NPCInfoDialog::_onPressOn>("pressShow"), button<&NPCInfoDialog::_onPressOff>("pressUnshow")},
    &AbstractDialog::layout};

void NPCInfoDialog::_beforeShow() {
    refresh();
    townItems()->setNPCInfoDialogTouchEnabled(false);
}

// Undoes what _beforeShow did; without it the list would stay deaf after this window has closed.
void NPCInfoDialog::_beforeClose() {
    townItems()->setNPCInfoDialogTouchEnabled(true);
}

void NPCInfoDialog::refresh() {
    unLock->setVisible(!npc_.isOwned);
    // Called with the window's own id, so its check passes and the buttons get their first state.
    updateNpcInfo(npc_.npcId, npc_.isShown);
    showNpcPicture(holder, npc_.npcId, npc_.isOwned);
    const tagNPC_Client* row = config<NPCConfigData>().getNpcConfigById(npc_.npcId);
    // Asking him into town is offered only for a resident whom the player owns and whose row
    // doesn't hide it.
    showNpc->setVisible(row && npc_.isOwned && !row->bHide);
    if (!row) return;
    tfPros->setText(std::to_string(row->dwProsperity));
    const std::pair<engine::Label*, const char*> texts[] = {
        {tfName, row->szName},         {tfInfo, row->szDesc},
        {tfWords, row->szWords},       {tfCondition, row->szCondition},
        {tfProperty, row->szProperty}, {tfLike, row->szLike},
        {tfHate, row->szHate}};
    for (auto [label, text] : texts) label->setText(text);
}

void NPCInfoDialog::updateNpcInfo(int npcId, bool isShown) {
    // An answer may arrive after the window has turned to another resident, whose state must not
    // change.
    if (npcId != npc_.npcId) return;
    npc_.isShown = isShown;
    btnShow->setVisible(!isShown);
    btnUnshow->setVisible(isShown);
}

void NPCInfoDialog::_onPressOn() {
    townItems()->sendNPCperateResquest(npc_.npcId, PelkoProtocol::NPC_ADD);
}

void NPCInfoDialog::_onPressOff() {
    townItems()->sendNPCperateResquest(npc_.npcId, PelkoProtocol::NPC_REMOVE);
}
