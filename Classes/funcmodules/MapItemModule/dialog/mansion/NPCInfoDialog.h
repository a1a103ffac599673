#pragma once

#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionNpcDialog.h"

// What there is to know of one resident, who can be asked into the town from here, or to stay at home.
class NPCInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::NPCInfoDialog; }

    void setData(const MansionNpcItemData& npc) { npc_ = npc; }
    void updateNpcInfo(int npcId, bool isShown);

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void refresh();
    void _onPressOn();
    void _onPressOff();

    engine::Weak<engine::Label> tfName, tfInfo, tfWords, tfCondition, tfProperty, tfLike, tfHate, tfPros;
    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Sprite> unLock, showNpc;
    engine::Weak<engine::Button> btnShow, btnUnshow;
    MansionNpcItemData npc_;
};
