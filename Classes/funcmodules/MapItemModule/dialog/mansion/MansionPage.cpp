/*
 * Gives the mansion's windows their shared frame: the row of tabs, the money display, the help
 * button and the change from one page to the next. A page names its own tab in the constructor,
 * and _initUI marks that tab. While a page is shown it listens for two events and passes both to
 * the subclass's refresh. A tab press goes through the guide's check and then turnTo, which closes
 * this page and opens the next with the animations of both held back by isTurning.
 */
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"

#include "Classes/framework/UIComponent/HelpArrow.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

namespace {

// Set while one page replaces another: then neither plays its animation for opening or closing.
bool isTurning = false;

}  // namespace

const LayoutBinding MansionPage::layout{
    "",
    "",
    {member<&MansionPage::btnOffice>("btnOffice"), member<&MansionPage::btnNPC>("btnNPC"),
     member<&MansionPage::btnVip>("btnVip"), member<&MansionPage::btnSkin>("btnSkin"),
     member<&MansionPage::btnReputation>("btnReputation"), member<&MansionPage::npcguizu_group>("npcguizu_group"),
     member<&MansionPage::baseValueHolder>("baseValueHolder"), optionalMember<&MansionPage::btnHelp>("btnHelp")},
    {button<&MansionPage::_pressMansion>("pressOffice"), button<&MansionPage::_pressNPC>("pressNPC"),
     button<&MansionPage::_pressVip>("pressVip"), button<&MansionPage::_pressSkin>("pressSkin"),
     button<&MansionPage::_pressReputation>("pressReputation")},
    &AbstractDialog::layout};

MansionPage::MansionPage(Tab own) : own_(own) {
    useOtherAnimation();
}

void MansionPage::_initUI() {
    AbstractDialog::_initUI();
    if (!getLayoutRoot()) return;
    // The order must match the Tab enum, whose value is the index here: Tab::reputation is 3 and
    // picks btnReputation. A new tab has to be put in the same place in both.
    engine::Button* const tabs[] = {btnOffice, btnNPC, btnSkin, btnReputation, btnVip};
    engine::Button* const tab = tabs[static_cast<size_t>(own_)];
    tab->setZ(1);
    tab->setSelected(true);
    // Disabled, so that a page can't be turned to itself.
    tab->setEnabled(false);
}

void MansionPage::_beforeShow() {
    // Made at the first show and kept by the Ref, so later shows only place it again.
    if (!money_) money_ = MoneyUI::create();
    money_->showUI(baseValueHolder);
    showTabs();
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MansionPage::_onTown, "backHomeFromFriend");
    events->addEvent(this, &MansionPage::_onAttributes, "roleAttrChange");
}

void MansionPage::_afterClose() {
    AbstractDialog::_afterClose();
    // The counterpart of _beforeShow: a closed page gets no more refresh calls. An event added
    // there needs its removal here.
    auto* const events = EventDispacher::getInstance();
    events->removeEvent(this, "backHomeFromFriend");
    events->removeEvent(this, "roleAttrChange");
}

void MansionPage::_aniInOther() {
    if (!isTurning) getLayoutRoot()->run("in");
}
void MansionPage::_aniOutOther() {
    // playOut is called even while turning, with an empty name in place of the animation.
    playOut(isTurning ? "" : "out");
}

void MansionPage::showTabs() {
    UIUtil::MansionSkinReputationShow(btnSkin, btnReputation, npcguizu_group);
}

// --- To the other pages.

void MansionPage::turnTo(void (MapItemMgr::*page)()) {
    turnTo([page] { (townItems()->*page)(); });
}

void MansionPage::turnTo(const std::function<void()>& showPage) {
    // The flag must cover both the closing and the opening, since _aniOutOther and _aniInOther
    // read it during those calls. It is cleared right after, so that a window opened or closed in
    // the usual way plays its animation again.
    isTurning = true;
    show(false);
    showPage();
    isTurning = false;
}

void MansionPage::_pressMansion() {
    if (guideAllows()) turnTo(&MapItemMgr::showMansionDialog);
}
void MansionPage::_pressNPC() {
    if (!guideAllows(GUIDE_RESIDENTS)) return;
    turnTo(&MapItemMgr::showMansionNpcDialog);
    // Fired after the turn, so listeners hear of it when the residents' page has already been
    // asked for.
    fire("clickGroupBtnNPCDialog");
}
void MansionPage::_pressSkin() {
    if (guideAllows()) turnTo(&MapItemMgr::ShowMansionSkinDialog);
}
void MansionPage::_pressReputation() {
    if (guideAllows()) turnTo(&MapItemMgr::showMansionReputationDialog);
}
void MansionPage::_pressVip() {
    if (guideAllows()) turnTo([] { fire("showVIPDialog"); });
}

// --- Help.

void MansionPage::explain(int text) {
    UIUtil::PressHelp(nullptr, 0, text, btnHelp, engine::Align::left, -20);
}

void MansionPage::pointAtHelp(const char* setting, int text) {
    ::pointAtHelp(btnHelp, setting, [this, text] {
        // The callback can come after the page was closed, and then no text must appear.
        if (isShowing()) explain(text);
    });
}
