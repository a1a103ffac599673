/*
 * Shows a stage as empty, in mid-dance or finished. showPartner chooses the groups by the
 * partner's id and isRunning, then fills in income, time, face, name and figure. It reads
 * everything from dance(), so setDance has to come first.
 */
#include "Classes/funcmodules/MapItemModule/dialog/StagePartnerDialog.h"

#include "Classes/middle/headMgr/HeadMgr.h"

const LayoutBinding StagePartnerDialog::layout{
    "",
    "",
    {member<&StagePartnerDialog::daceGroup>("daceGroup"),
     member<&StagePartnerDialog::NoDanceGroup>("NoDanceGroup"),
     member<&StagePartnerDialog::dancingGroup>("dancingGroup"),
     member<&StagePartnerDialog::doneGroup>("doneGroup"), member<&StagePartnerDialog::subGroup>("subGroup"),
     member<&StagePartnerDialog::home>("home"), member<&StagePartnerDialog::parkDone_sub>("parkDone_sub"),
     member<&StagePartnerDialog::avatarHolder>("avatarHolder"),
     member<&StagePartnerDialog::vipShellHolder>("vipShellHolder"),
     member<&StagePartnerDialog::tfProfitEnd>("tfProfitEnd"),
     member<&StagePartnerDialog::tfVisitorLevel>("tfVisitorLevel"),
     member<&StagePartnerDialog::playerName>("playerName"),
     member<&StagePartnerDialog::playerName2>("playerName2")},
    {},
    &StageDialog::layout};

void StagePartnerDialog::showPartner() {
    const uint64_t partner = dance().partnerUid;
    NoDanceGroup->setVisible(!partner);
    daceGroup->setVisible(partner);
    subGroup->setVisible(partner);
    dancingGroup->setVisible(isRunning());
    // With a partner and 60 seconds left dancingGroup shows, with a partner and 0 seconds
    // doneGroup, and without a partner neither.
    doneGroup->setVisible(partner && !isRunning());
    showCounts();
    // A full income of 0 falls back to the income so far: 0 and 120 show 120.
    tfProfitEnd->setText(std::to_string(dance().incomeFull ? dance().incomeFull : dance().incomeNow));

    face_.show(partner, {.head = avatarHolder,
                         .vipFrame = vipShellHolder,
                         .name = playerName2,
                         .shortensName = true,
                         .level = tfVisitorLevel,
                         .charmLevel = charmTitleHolder});
    playerName->setVisible(partner);
    HeadMgr::getInstance()->setPlayerName(partner, playerName, false, true);
    // Without a partner the name and the figure are hidden, since the calls that fill them run
    // even for id 0.
    figure()->setVisible(partner);
    HeadMgr::getInstance()->setPlayerAvatar(partner, figure(), 0);
}
