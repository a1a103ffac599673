#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/QuestModule/UI/QuestRewardRow.h"

class UINpc;

// Thanks for a quest that is done, and hands over what it brings.
class QuestCompleteDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::QuestCompleteDialog; }

    void setQuestID(int questId) { questId_ = questId; }
    int getQuestID() const { return questId_; }
    void updateUI();
    void ShowExtraReward();  // once the server has given it

protected:
    void _initUI() override;
    void _beforeShow() override { updateUI(); }

private:
    void _onBtnOk();

    engine::Weak<engine::Label> taskInfo;
    engine::Weak<engine::Node> rewardHolder0, rewardHolder1, rewardHolder2, npcNpcHolder;
    engine::Weak<engine::Label> taskContent0, taskContent1, taskContent2;
    engine::Weak<UINpc> npc_;
    QuestRewardRow rewards_;
    int questId_ = 0;
};
