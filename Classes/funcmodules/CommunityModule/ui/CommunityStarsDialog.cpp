/*
 * Shows a question with two candidates, takes the vote for one of them and opens their profiles.
 * What it draws and what it sends both come from the manager's current page, which is read anew
 * each time instead of being stored. Names and votes are drawn by UpdateDialog, while the gender
 * icons can also be redrawn alone when player information arrives. An event listener for that
 * lives from _beforeShow to _afterClose.
 */
#include "Classes/funcmodules/CommunityModule/ui/CommunityStarsDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/CommunityQuestConfigData.h"
#include "engine/core/Events.h"

const LayoutBinding CommunityStarsDialog::layout{
    "panelCommunity_mayorCompetition_layer",
    "UI/Panel/panelCommunity/panelCommunity_mayorCompetition.ccbi",
    {member<&CommunityStarsDialog::btnHelp>("btnHelp"), member<&CommunityStarsDialog::tfContent>("tfContent"),
     member<&CommunityStarsDialog::signUpGroup>("signUpGroup"),
     member<&CommunityStarsDialog::selectGroup>("selectGroup"), member<&CommunityStarsDialog::btnPrev>("btnPrev"),
     member<&CommunityStarsDialog::btnNext>("btnNext"),
     member<&CommunityStarsDialog::avatarHolder>("avatarHolder"),
     member<&CommunityStarsDialog::vipShellHolder>("vipShellHolder"),
     member<&CommunityStarsDialog::iconSelectOk1>("iconSelectOk1"),
     member<&CommunityStarsDialog::btnVote1>("btnVote1"),
     member<&CommunityStarsDialog::avatarHolder1>("avatarHolder1"),
     member<&CommunityStarsDialog::vipShellHolder1>("vipShellHolder1"),
     member<&CommunityStarsDialog::iconSelectOk2>("iconSelectOk2"),
     member<&CommunityStarsDialog::btnVote2>("btnVote2"),
     member<&CommunityStarsDialog::iconLeftFemale>("iconLeftFemale"),
     member<&CommunityStarsDialog::iconLeftMale>("iconLeftMale"),
     member<&CommunityStarsDialog::iconRightFemale>("iconRightFemale"),
     member<&CommunityStarsDialog::iconRightMale>("iconRightMale")},
    {button<&CommunityStarsDialog::pressPrev>("pressPrev"), button<&CommunityStarsDialog::pressNext>("pressNext"),
     button<&CommunityStarsDialog::pressVote1>("pressVote1"),
     button<&CommunityStarsDialog::pressVote2>("pressVote2"),
     button<&CommunityStarsDialog::pressHelp>("pressHelp"), button<&CommunityStarsDialog::pressLeft>("pressLeft"),
     button<&CommunityStarsDialog::pressRight>("pressRight")},
    &AbstractDialog::layout};

void CommunityStarsDialog::_beforeShow() {
    // Registered before the first drawing, so that information arriving from then on reaches
    // showGenders.
    EventDispacher::getInstance()->addEvent(this, &CommunityStarsDialog::showGenders, "hasfetchsnapinfo");
    UpdateDialog();
}

void CommunityStarsDialog::_afterClose() {
    // Pairs with the addEvent in _beforeShow; without it the listener would outlast the showing,
    // and the next one would add it again.
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    AbstractDialog::_afterClose();
}

void CommunityStarsDialog::UpdateDialog() {
    // An empty page means there is nobody to vote for: the sign-up group takes the place of the
    // candidates, and the rest is left undrawn. A page that isn't empty must hold two entries, as
    // both are read by index.
    const auto pair = community()->GetCommunityStarDataByCurPage();
    signUpGroup->setVisible(pair.empty());
    selectGroup->setVisible(!pair.empty());
    if (pair.empty()) return;

    left_.show(pair[0].ullUid, {.head = avatarHolder, .vipFrame = vipShellHolder, .frameStyle = VIP_BOX_PROFILE});
    right_.show(pair[1].ullUid,
                {.head = avatarHolder1, .vipFrame = vipShellHolder1, .frameStyle = VIP_BOX_PROFILE});
    showGenders();
    btnPrev->setVisible(!community()->IsFirstPage());
    btnNext->setVisible(!community()->IsLastPage());
    const auto* const question = config<CommunityQuestConfigData>().GetCommunityQuestCfgByID(
        community()->GetCommunityStarQuestDataByPage());
    // The question may be missing from the table; the text is then cleared, so that the one from
    // the previous page doesn't stay.
    tfContent->setText(question ? question->szQuestion : "");

    // A player who has voted sees for whom, and can't vote again.
    const bool isLeft = pair[0].bStatus, isRight = pair[1].bStatus, isOpen = isLeft == isRight;
    // With a vote for the left one, isLeft is true and isRight false, so isOpen is false: the left
    // tick shows, the left button stays visible but disabled, and the right button disappears.
    // With no vote on either side isOpen is true, and both buttons show and work.
    iconSelectOk1->setVisible(isLeft);
    iconSelectOk2->setVisible(isRight);
    btnVote1->setVisible(isOpen || isLeft);
    btnVote2->setVisible(isOpen || isRight);
    btnVote1->setEnabled(isOpen);
    btnVote2->setEnabled(isOpen);
}

// Serves both as the listener and as a step of UpdateDialog, which calls it without an argument.
// The object passed with the event isn't needed, since both candidates are looked up again.
void CommunityStarsDialog::showGenders(engine::Object*) {
    const auto pair = community()->GetCommunityStarDataByCurPage();
    if (pair.empty()) return;
    engine::Node* const women[] = {iconLeftFemale, iconRightFemale};
    engine::Node* const men[] = {iconLeftMale, iconRightMale};
    for (size_t i = 0; i < pair.size(); ++i) {
        const auto* const player = HeadMgr::getInstance()->getPlayerInfo(pair[i].ullUid);
        // While a player's information isn't there yet, both icons are hidden; the event brings
        // another pass. Setting both each time also clears what the previous page showed.
        women[i]->setVisible(player && player->bGender == PelkoProtocol::PERSON_GENDER_FEMALE);
        men[i]->setVisible(player && player->bGender == PelkoProtocol::PERSON_GENDER_MALE);
    }
}

void CommunityStarsDialog::pressPrev() {
    community()->OnPrePageStar();
}
void CommunityStarsDialog::pressNext() {
    community()->OnNexPageStar();
}

// `candidate` is 0 for the left and 1 for the right. The page is read at the moment of the press,
// and an empty one sends nothing.
void CommunityStarsDialog::vote(size_t candidate) {
    const auto pair = community()->GetCommunityStarDataByCurPage();
    if (!pair.empty()) community()->SendVoteCommunity(pair[candidate].ullUid);
}

void CommunityStarsDialog::openProfile(size_t candidate) {
    const auto pair = community()->GetCommunityStarDataByCurPage();
    if (!pair.empty()) profiles()->ShowStrangerInfoDialog(true, pair[candidate].ullUid);
}

void CommunityStarsDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int textHelp = 354;
    UIUtil::PressHelp(sender, event, textHelp, btnHelp, engine::Align::left, -20);
}
