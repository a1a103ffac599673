#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "engine/draw/Label.h"
#include "protocol/Items.records.h"

namespace PelkoProtocol {
struct DisplayAward;
}

enum STAND_REWARD { REWARD_BOX = 0, REWARD_BOTTLE = 1 };

// Plays how a treasure box or a bottle of likes opens. When that is over, the next window shows all that was in
// it.
class DisplayStandRewardAnimationDialog : public AbstractDialog {
public:
    static const LayoutBinding layout, bottle;
    const LayoutBinding& layoutBinding() const override { return animation_ == REWARD_BOTTLE ? bottle : layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandRewardAnimationDialog; }

    void showReward(int animation, std::vector<PelkoProtocol::Item> things);

protected:
    void _onQuitAniEnd(engine::Node*) override;

private:
    int animation_ = REWARD_BOX;
    std::vector<PelkoProtocol::Item> things_;
};

// What the stand has paid out, the latest first.
class DisplayStandRewardRecordItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    DisplayStandRewardRecordItem() : LayoutCell(layout) {}
    void setData(std::string_view text) { info->setText(text); }

private:
    engine::Weak<engine::Label> info;
};

class DisplayStandRewardRecordTable : public DataList<DisplayStandRewardRecordItem, std::string> {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {.cell = {750, 35}, .direction = engine::Direction::vertical, .grid = false});
    }
};

class DisplayStandRewardRecordDlg : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandRewardRecordDlg; }

    void updataRecordData(const PelkoProtocol::DisplayAward& record);

protected:
    void _initUI() override;
    void fetch() override;

private:
    void pressHelp(engine::Node* sender, unsigned);

    engine::Weak<engine::Node> holder, noRewards;
    engine::Weak<DisplayStandRewardRecordTable> list_;
    std::vector<std::string> rows_;  // the last payouts, also while newer ones are asked for
};
