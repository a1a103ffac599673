#pragma once

#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/StudyModule/UI/StudyPage.h"
#include "data/tables/Levels.records.h"

// One technology, with what the player has of the notes that it takes. Gold may make up for missing ones.
class ResearchDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ResearchDialog; }

    void setData(const tagSciTech_Client& technology);
    int technology() const { return technology_.iID; }

private:
    int CheckNeedUseGold() const;
    void OnPressStudy();

    engine::Weak<engine::Node> StudyIconHolder;
    engine::Weak<engine::Label> TechnologyInfo, yellowDiaNum, greenDiaNum, RedDiaNum, purpleDiaNum, LeftTime;
    ItemIcon icon_;
    tagSciTech_Client technology_;
};
