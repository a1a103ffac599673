/*
 * Fills the pages that present a person or an outfit among newly gained items. In both classes
 * SetData looks the id up in a config table, then fills picture and texts; an id without a row
 * leaves the panel as it was. The layouts tie node and button names of the panel files to members
 * and handlers, and chain to BaseNewItemPage::layout. After that the pages only react to presses:
 * a detail tip is switched on or off, and an outfit can open a page about the partner's outfit on
 * the dialog around it.
 */
#include "Classes/funcmodules/CommUI/itempage/PeopleItemPages.h"

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/CommUI/itempage/AvatarPairInfoPage.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/NPCConfigData.h"

namespace {

constexpr int textNewInTown = 88;

}  // namespace

// The strings have to match the names inside the panel file, since they are the only link between
// its nodes and these members.
const LayoutBinding NpcNewItemPage::layout{
    "panelNewObjMulti_npcInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_npcInfo.ccbi",
    {member<&NpcNewItemPage::pictureHolder>("imgNPCHolder"), member<&NpcNewItemPage::npcDetailTip>("npcDetailTip"),
     member<&NpcNewItemPage::DetailTip_npcName>("DetailTip_npcName"),
     member<&NpcNewItemPage::DetailTip_npcInfo>("DetailTip_npcInfo"),
     member<&NpcNewItemPage::DetailNpcTip_tfPros>("DetailNpcTip_tfPros"),
     member<&NpcNewItemPage::tfInfo>("tfInfo"), member<&NpcNewItemPage::npcWords>("npcWords"),
     member<&NpcNewItemPage::npcName>("npcName"), member<&NpcNewItemPage::npcWordsBG>("npcWordsBG")},
    {button<&NpcNewItemPage::pressDetail>("pressDetail")},
    &BaseNewItemPage::layout};

void NpcNewItemPage::SetData(int itemId, int) {
    const tagNPC_Client* npc = config<NPCConfigData>().getNpcConfigById(itemId);
    if (!npc) return;
    showPicture(PelkoUtil::getNPCIconPath(itemId), 1);
    setText(npcName, npc->szName);
    setText(npcWords, npc->szWords);
    setText(tfInfo, gameText(textNewInTown));
    // The tip starts closed, so the first pressDetail opens it.
    setVisible(npcDetailTip, false);
    setText(DetailTip_npcName, npc->szName);
    setText(DetailTip_npcInfo, npc->szCondition);
    setNumber(DetailNpcTip_tfPros, npc->dwProsperity);
}

void NpcNewItemPage::SetInfoGroupVisible(bool visible) {
    // The base switches its own group; the words and their background are known only to this class
    // and have to follow it.
    BaseNewItemPage::SetInfoGroupVisible(visible);
    setVisible(npcWords, visible);
    setVisible(npcWordsBG, visible);
}

void NpcNewItemPage::pressDetail() {
    npcDetailTip->setVisible(!npcDetailTip->visible());
}

const LayoutBinding AvatarNewItemPage::layout{
    "panelNewObjMulti_avatarInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_avatarInfo.ccbi",
    {member<&AvatarNewItemPage::pictureHolder>("imgAvatarHolder"), member<&AvatarNewItemPage::tfInfo>("tfInfo"),
     member<&AvatarNewItemPage::avatarDetailTip>("avatarDetailTip"), member<&AvatarNewItemPage::avatar>("avatar"),
     member<&AvatarNewItemPage::DetailAvatarTip_name>("DetailAvatarTip_name"),
     member<&AvatarNewItemPage::DetailAvatarTip_info>("DetailAvatarTip_info"),
     member<&AvatarNewItemPage::DetailAvatarTip_tfPros>("DetailAvatarTip_tfPros"),
     member<&AvatarNewItemPage::DetailAvatarTip_tfCharm>("DetailAvatarTip_tfCharm"),
     member<&AvatarNewItemPage::btnPair>("btnPair")},
    {button<&AvatarNewItemPage::pressAvatarDetail>("pressAvatarDetail"),
     button<&AvatarNewItemPage::pressPair>("pressPair")},
    &BaseNewItemPage::layout};

void AvatarNewItemPage::SetData(int itemId, int) {
    // Kept for pressPair, which gets no id of its own.
    avatarId_ = itemId;
    const tagAvatarAttr_Client* outfit = config<AvatarConfigData>().GetAvatarConfigRefByID(itemId);
    if (!outfit) return;
    showPicture(PelkoUtil::getAvatarIconPath(itemId), 1);
    setText(tfInfo, gameText(textNewInTown));
    setText(DetailAvatarTip_name, PelkoUtil::getNameByItemID(itemId));
    setText(DetailAvatarTip_info, outfit->szDesc);
    setNumber(DetailAvatarTip_tfPros, outfitGain(*outfit, OUTFIT_PROSPERITY));
    setNumber(DetailAvatarTip_tfCharm, outfitGain(*outfit, OUTFIT_CHARM));

    // Rewards and the lottery's list of prizes are shown without the button for the partner's outfit.
    AbstractDialog* prizes = lottery()->GetLotteryDetailDialog();
    // Decided once per SetData: a dialog that opens or closes later does not change the button. An
    // outfit whose bActionNum is 0 never gets it, even when no dialog is showing.
    const bool isFree = !popups()->getIsHasDialogShowing() && !(prizes && prizes->isShowing());
    setVisible(btnPair, isFree && outfit->bActionNum);
}

void AvatarNewItemPage::pressAvatarDetail() {
    // The tip that is open, in whichever page of a list: there is only one at a time.
    static engine::Weak<engine::Node> shown;
    const bool show = !avatarDetailTip->visible();
    // The static is shared by all pages. If A's tip is open and B is pressed, A's is hidden, B's
    // shown and remembered. Pressing B again only hides B's. The reference is weak, so a tip whose
    // page is gone is skipped.
    if (show && shown) shown->setVisible(false);
    avatarDetailTip->setVisible(show);
    shown = avatarDetailTip.get();
}

void AvatarNewItemPage::pressPair() {
    constexpr float aside = 6;
    // Climbs to the nearest dialog, because the new page is added there and not to this item page.
    // Outside a dialog the press does nothing.
    engine::Node* window = this;
    while (window && !dynamic_cast<AbstractDialog*>(window)) window = window->parent();
    if (!window) return;
    // The partner is of the other gender: a player with gender 0 is shown the male outfit, any
    // other value the female one.
    const bool partnerIsMale = player()->getGender() == 0;
    AvatarPairInfoPage* page = AvatarPairInfoPage::create();
    page->setData(btnPair, avatarId_, partnerIsMale);
    // The shift is added to the position the page has after setData, so it has to come last.
    page->setPosition(page->position() + engine::Point{aside, 0});
    window->addChild(page);
}
