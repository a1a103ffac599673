/*
 * Shows what a finished quest brings and hands it in when the player confirms. The id has to be
 * set before the dialog shows, since the texts, rewards and speaker are looked up from it each
 * time. After the server's answer QuestMgr calls ShowExtraReward, which uses the same id again.
 */
#include "Classes/funcmodules/QuestModule/UI/QuestCompleteDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConfigData.h"

const LayoutBinding QuestCompleteDialog::layout{"panelQuestLayer",
                                                "UI/Panel/panelQuest/panelQuestComplete.ccbi",
                                                {member<&QuestCompleteDialog::taskInfo>("taskInfo"),
                                                 member<&QuestCompleteDialog::rewardHolder0>("rewardHolder0"),
                                                 member<&QuestCompleteDialog::rewardHolder1>("rewardHolder1"),
                                                 member<&QuestCompleteDialog::rewardHolder2>("rewardHolder2"),
                                                 member<&QuestCompleteDialog::taskContent0>("taskContent0"),
                                                 member<&QuestCompleteDialog::taskContent1>("taskContent1"),
                                                 member<&QuestCompleteDialog::taskContent2>("taskContent2"),
                                                 member<&QuestCompleteDialog::npcNpcHolder>("npcNpcHolder")},
                                                {button<&QuestCompleteDialog::_onBtnOk>("pressOk")},
                                                &AbstractDialog::layout};

void QuestCompleteDialog::_initUI() {
    AbstractDialog::_initUI();
    npc_ = UINpc::create();
    npcNpcHolder->addChild(npc_);
}

void QuestCompleteDialog::updateUI() {
    const tagQuest_Client* quest = config<QuestConfigData>().GetQuestCfgByID(questId_);
    // Without a configuration the former contents stay.
    if (!quest) return;
    rewards_.show(*quest,
                  {{{rewardHolder0, taskContent0}, {rewardHolder1, taskContent1}, {rewardHolder2, taskContent2}}});
    taskInfo->setText(quest->szDesc);
    npc_->speakIn(npcNpcHolder->contentSize(), quest->iNpcID);
}

void QuestCompleteDialog::_onBtnOk() {
    playSelect();
    // Asked before the quest is handed in, because CompleteQuest then picks the next quests to
    // accept by the things known to be owned.
    quests()->SendGetAccConditionItemInfoQuest();
    quests()->SendCompleteMsg(questId_);
    show(false);
}

// By now _onBtnOk has told the dialog to hide. That does no harm here, as questId_ outlasts the
// closing and the rewards appear in popups of their own.
void QuestCompleteDialog::ShowExtraReward() {
    const tagQuest_Client* quest = config<QuestConfigData>().GetQuestCfgByID(questId_);
    if (quest) popups()->ShowRewards({quest->astReward, quest->bRewardNum});
}
