#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/QuestModule/UI/QuestRewardRow.h"
#include "engine/draw/Sprite.h"

struct tagQuestNode;
class UINpc;

// One quest: who asks, what is to be done and how far it is, where to do it, and what it brings.
class QuestDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    QuestDialog() { useOtherAnimation(); }
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::QuestDialog; }

    void setQuestID(int questId) { questId_ = questId; }
    bool pointsAtWork() const;  // with an arrow of its own
    int getQuestID() const { return questId_; }
    void updateUI();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void _aniInOther() override;
    void _aniOutOther() override;

private:
    struct NodeRow {
        engine::Label *number, *text, *diamond;
        engine::Node *holder, *btnGet, *btnDetail, *done;
    };
    NodeRow row(int node) const;
    void _updateProgress();
    void showNode(int node, int progress, bool allDone);
    void _updateTime();
    void tick(float);
    bool needShowArrow(int node) const;
    void tell(std::string_view event);

    void _onGetRewards();
    void _QuickCompleteNode(int node);
    void _linkToShopIndex(int node);
    void _onGet0() { _QuickCompleteNode(0); }
    void _onGet1() { _QuickCompleteNode(1); }
    void _onDetail0() { _linkToShopIndex(0); }
    void _onDetail1() { _linkToShopIndex(1); }

    engine::Weak<engine::Label> taskInfo, taskNumber0, taskNumber1, taskContent0, taskContent1, diamond0, diamond1,
        tfLeftTime, tfActivityProgress;
    engine::Weak<engine::Node> panelQuestBgLayer, content1, content2, panelQuestRewards, limitBalloon, timeCount,
        tfEnd, iconActivity, npcNpcHolder, npcNameHolder, ObjectHolder0, ObjectHolder1, rewardHolder1,
        rewardHolder2, rewardHolder3;
    engine::Weak<engine::Button> btnGet0, btnGet1, btnDetail0, btnDetail1, btnGetRewards, btnGetRewardsLarge;
    engine::Weak<engine::Sprite> completeIcon0, completeIcon1;
    engine::Weak<engine::Label> rewardTf1, rewardTf2, rewardTf3;

    engine::Weak<UINpc> npc_;
    engine::Weak<engine::Sprite> name_, nodeIcons_[2];
    engine::Weak<LayoutUI> arrows_[2];
    QuestRewardRow rewards_;
    int questId_ = 0;
    bool collects_ = false;  // it makes room for the window that hands over the reward
};

// Where a node's work is done. Nothing happens for work that has no place of its own.
void goWhereQuestIsDone(const tagQuestNode& node);
