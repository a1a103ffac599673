/*
 * Keeps the malls of the friend being visited and the one on show, and opens the HUD and windows
 * of the visit. New data redraws the HUD only while it is showing; opening it redraws it too, so
 * data that arrives in between is picked up then.
 */
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendDialog.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendUI.h"
#include "Classes/innergame/mall/MainUIModule/mallBranch/MallBranchDialog.h"
#include "engine/core/Singleton.h"

MallFriendsMgr* MallFriendsMgr::GetInstance() {
    return singleton<MallFriendsMgr>();
}
MallFriendsMgr::MallFriendsMgr() = default;
MallFriendsMgr::~MallFriendsMgr() = default;

void MallFriendsMgr::setOtherMallList(const PelkoProtocol::MallList& malls) {
    level_ = malls.bMallLevel;
    // Only the first bNumber entries are taken, and they replace the former list; zero leaves it
    // empty.
    malls_.assign(malls.astSimpleMall, malls.astSimpleMall + malls.bNumber);
}

void MallFriendsMgr::updateCurrentMallInfo(const PelkoProtocol::Mall& mall) {
    shown_ = MallInfo(mall);
    // ui_ can be used unchecked because ShowMallFriendUI creates it whenever it sets isShown_.
    if (isShown_) ui_->UpdateMallFriendUI();
}

MallFriendUI* MallFriendsMgr::GetMallFriendUI() {
    if (!ui_) ui_ = MallFriendUI::create();
    return ui_;
}

void MallFriendsMgr::ShowMallFriendUI(bool show) {
    if (show == isShown_) return;
    isShown_ = show;
    MallFriendUI* const ui = GetMallFriendUI();
    // The parent check keeps a HUD that is still attached from being added twice.
    if (show && !ui->parent()) layers()->getMallMainUILayer()->addChild(ui);
    ui->showUI(show);
    if (show) ui->UpdateMallFriendUI();
}

void MallFriendsMgr::showBranchDialog() {
    madeOnce(branches_)->show(true);
}
void MallFriendsMgr::closeBranchDialog() {
    if (auto* branches = whileOpen(branches_)) branches->show(false);
}

void MallFriendsMgr::ShowMallFriendDialog(bool show) {
    madeOnce(friends_)->show(show);
}
