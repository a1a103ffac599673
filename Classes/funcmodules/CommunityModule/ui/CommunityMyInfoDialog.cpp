/*
 * Shows the player's own place in the contest, with one group of fields for those who may join and
 * another for those already in it. The time left decides which group is visible. UpdateDialog
 * fills both from the manager's state and runs when a new state arrives, while UpdateTimer does
 * the small part that changes with each tick.
 */
#include "Classes/funcmodules/CommunityModule/ui/CommunityMyInfoDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding CommunityMyInfoDialog::layout{
    "panelCommunity_myCompetition_layer",
    "UI/Panel/panelCommunity/panelCommunity_myCompetition.ccbi",
    {member<&CommunityMyInfoDialog::avatarHolder>("avatarHolder"),
     member<&CommunityMyInfoDialog::vipShellHolder>("vipShellHolder"),
     member<&CommunityMyInfoDialog::btnHelp>("btnHelp"),
     member<&CommunityMyInfoDialog::increaseGroup>("increaseGroup"),
     member<&CommunityMyInfoDialog::tfIncreaseNumber>("tfIncreaseNumber"),
     member<&CommunityMyInfoDialog::tfRankNumber>("tfRankNumber"),
     member<&CommunityMyInfoDialog::tfTime>("tfTime"), member<&CommunityMyInfoDialog::joinGroup>("joinGroup"),
     member<&CommunityMyInfoDialog::tfJoinNumber>("tfJoinNumber"),
     member<&CommunityMyInfoDialog::tfJoinRankNumber>("tfJoinRankNumber"),
     member<&CommunityMyInfoDialog::tfMoney>("tfMoney"), member<&CommunityMyInfoDialog::iconNoRank>("iconNoRank")},
    {button<&CommunityMyInfoDialog::_onBtnJoin>("pressJoin"),
     button<&CommunityMyInfoDialog::_onBtnAddPrice>("pressIncrease"),
     button<&CommunityMyInfoDialog::_onBtnHelp>("pressHelp")},
    &AbstractDialog::layout};

void CommunityMyInfoDialog::UpdateDialog() {
    constexpr int textNoPlace = 368;
    const PelkoProtocol::Community& contest = community()->GetCommunityData();
    face_.show(UserData::g_UserId,
               {.head = avatarHolder, .vipFrame = vipShellHolder, .frameStyle = VIP_BOX_PROFILE});
    iconNoRank->setVisible(false);
    // A rank of 0 means no place yet, so a text is shown instead of the number.
    const std::string place = contest.dwVotesRank ? std::to_string(contest.dwVotesRank) : gameText(textNoPlace);
    // Both groups get the same values, hidden or not, so UpdateTimer can switch between them
    // without filling anything.
    for (engine::Label* votes : {tfIncreaseNumber.get(), tfJoinNumber.get()})
        votes->setText(std::to_string(contest.dwVotes));
    for (engine::Label* rank : {tfRankNumber.get(), tfJoinRankNumber.get()}) rank->setText(place);
    tfMoney->setText(std::to_string(gameParameter(parameters::competitionPrice)));
    UpdateTimer();
}

void CommunityMyInfoDialog::UpdateTimer() {
    const uint32_t left = community()->GetCommunityData().dwJoinTime;
    // Any time left, even 1, counts as taking part; at 0 the join button's group comes back.
    increaseGroup->setVisible(left);
    joinGroup->setVisible(!left);
    tfTime->setText(PelkoUtil::toHHMMSS(left));
}

void CommunityMyInfoDialog::_onBtnJoin() {
    // Tests the same parameter that tfMoney shows, so the price seen is the price checked.
    if (!Price{BASEINFO_TYPE_GOLD, gameParameter(parameters::competitionPrice)}.isInReach())
        return tell(texts::tooLittleGold);
    // Nothing changes in the window yet. The answer brings a new state, and the manager then calls
    // UpdateDialog, which shows the bidding group if that state has time left.
    community()->SendJoinCommunity();
}

void CommunityMyInfoDialog::_onBtnAddPrice() {
    community()->ShowCommunityBiddingDialog(true);
}

void CommunityMyInfoDialog::_onBtnHelp(engine::Node* sender, unsigned event) {
    constexpr int textHelp = 355;
    // The sender and the event are passed on as they came, because the help is handled in
    // PressHelp and not here.
    UIUtil::PressHelp(sender, event, textHelp, btnHelp, engine::Align::left, -20);
}
