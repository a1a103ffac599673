/*
 * Shows one medal with its progress and rewards, and lets the player claim them. MedalMgr shows
 * the dialog and then calls setData, which draws the common parts through MedalFace and remembers
 * the id for the button. The answer to the claim goes to MedalMgr, which closes the dialog.
 */
#include "Classes/funcmodules/MedalModule/UI/MedalInfoDialog.h"

#include <span>

#include "Classes/funcmodules/GuildModule/UI/inside/sail/GuildSailLogRewardDialog.h"
#include "Classes/funcmodules/MedalModule/MedalMgr.h"
#include "Classes/funcmodules/MedalModule/UI/MedalFace.h"
#include "data/tables/Social.records.h"
#include "engine/core/Format.h"

const LayoutBinding MedalInfoDialog::layout{
    "panelPlayerInfo_metalLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfo_metal.ccbi",
    {member<&MedalInfoDialog::bg0>("bg0"), member<&MedalInfoDialog::bg1>("bg1"),
     member<&MedalInfoDialog::bg2>("bg2"), member<&MedalInfoDialog::bg3>("bg3"),
     member<&MedalInfoDialog::mask0>("mask0"), member<&MedalInfoDialog::mask1>("mask1"),
     member<&MedalInfoDialog::mask2>("mask2"), member<&MedalInfoDialog::mask3>("mask3"),
     member<&MedalInfoDialog::barGrownBar>("barGrownBar"), member<&MedalInfoDialog::iconOn>("iconOn"),
     member<&MedalInfoDialog::iconGet>("iconGet"), member<&MedalInfoDialog::iconEnabled>("iconEnabled"),
     member<&MedalInfoDialog::iconHolder>("iconHolder"), member<&MedalInfoDialog::rewardsHolder>("rewardsHolder"),
     member<&MedalInfoDialog::barGrownHolder>("barGrownHolder"),
     member<&MedalInfoDialog::btnGetRewards>("btnGetRewards"), member<&MedalInfoDialog::tfTitle>("tfTitle"),
     member<&MedalInfoDialog::tfInfo>("tfInfo"), member<&MedalInfoDialog::tfGrownValue>("tfGrownValue")},
    {button<&MedalInfoDialog::pressGetRewards>("pressGetRewards")},
    &AbstractDialog::layout};

// setData uses bar_ and rewards_ without a check, so this must have run before it.
void MedalInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    bar_ = engine::ProgressBar::replace(barGrownBar, barGrownHolder);
    rewards_ = ListLayer::createIn<GuildSailRewardThingTable>(rewardsHolder);
}

void MedalInfoDialog::setData(const Medal_Info& medal) {
    const MedalFace face{{bg0, bg1, bg2, bg3}, {mask0, mask1, mask2, mask3}, iconHolder, tfTitle};
    const tagMedal_Client* const row = face.show(medal);
    // Without a row nothing changes, and medalId_ still names the medal on screen.
    if (!row) return;
    medalId_ = medal.id;
    tfInfo->setText(row->astCondition[0].szDesc);
    // The states exclude one another, so at most one of these signs shows. For completedByOther
    // none does, nor does the button.
    iconOn->setVisible(medal.state == Medal_Info::inProgress);
    iconEnabled->setVisible(medal.state == Medal_Info::completed);
    btnGetRewards->setVisible(medal.state == Medal_Info::completed);
    iconGet->setVisible(medal.state == Medal_Info::rewarded);

    const uint32_t target = row->astCondition[0].dwTarget;
    // Progress counts only while the medal is under way. In the other states, or without values,
    // the target stands in for it, so a finished medal reads 40/40.
    const bool isRunning = medal.state == Medal_Info::inProgress && !medal.progress.empty();
    // Just the first condition is shown, though completion is judged on more. A medal with several
    // may thus show a full bar and still be in progress.
    const uint32_t done = isRunning ? medal.progress[0] : target;
    tfGrownValue->setText(engine::formatText("%d/%d", {done, target}));
    // With 30 done of 40 the bar stands at 75. A target of 0 gives a full bar instead of a
    // division by zero.
    bar_->setPercentage(target ? static_cast<float>(done) * 100 / static_cast<float>(target) : 100);
    std::vector<PelkoProtocol::Item> rewards;
    for (const tagGeneralThing& thing : std::span(row->astAward, row->bAwardNum))
        rewards.push_back(
            {.iItemID = static_cast<int>(thing.dwItemID), .iItemNumber = static_cast<int>(thing.dwItemNum)});
    rewards_->setData(std::move(rewards));
}

void MedalInfoDialog::pressGetRewards() {
    MedalMgr::GetInstance()->sendRewardRequest(medalId_);
}
