/*
 * A cell that setData fills again for whichever quest it has to show. It keeps its own copy of the
 * quest, because the delayed animation and the button need it long after setData has returned.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/QuestModule/QuestDisplayInfo.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

struct tagQuest_Client;

// A quest's icon in the column: who asks for it, and what has changed.
class QuestItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    QuestItem() : LayoutCell(layout) {}
    void setData(const tagQuestDisplayInfo& quest);

private:
    static const LayoutBinding tipLayout;
    void showBadges(const tagQuest_Client* quest);
    void showIcon(int npcId);
    void mark(engine::Node* shown);
    void _updateStatus();
    void _playNewAni();
    void _playCompleteAni();
    void _inAni();
    void _onBtnClick();

    engine::Weak<engine::Node> iconHolder, tipLayer;
    engine::Weak<engine::Sprite> Tipnew, TipProgress, TipComplete;
    engine::Weak<engine::Label> tfTime;
    engine::Weak<engine::Button> btnNormal, btnLimit;
    engine::Weak<engine::Sprite> iconActivity, iconMC, icon7Days, iconSuperMajor;
    ItemIcon icon_;
    // Created by the first setData and kept for all later quests.
    engine::Weak<LayoutUI> tip_;
    tagQuestDisplayInfo quest_;
    // True once the cell has been filled completely; only then may a new quest slide in.
    bool hasData_ = false;
};
