#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/ActivityModule/Activity.records.h"
#include "data/tables/Activities.records.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A panel with a reward that can be taken once a day. Its turn in the queue of pop-ups ends when it closes, or, if
// the player has asked for the reward, when the answer has come.
class DailyRewardDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;

protected:
    explicit DailyRewardDialog(PelkoProtocol::DRAW_REWARD_CMD reward) : reward_(reward) {}
    void _beforeShow() override;
    void _onQuitAniEnd(engine::Node* node) override;

private:
    void pressGet();

    const PelkoProtocol::DRAW_REWARD_CMD reward_;
    bool isClaimed_ = false;
};

// --- Logins on days in a row.

class ContinLoginItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ContinLoginItem() : LayoutCell(layout) {}
    void updateItem(const tagContinLoginReward_Client& row);

private:
    void showDay(int day, int today);
    int showBonus(int itemId, int count);  // shows what a membership adds, and returns the count with that

    engine::Weak<engine::Sprite> bgNormal, bgPass, bgCurrent, iconPass, lumoVipRewards, sorelVipRewards;
    engine::Weak<engine::Label> tfDay, tfNumber, tfLumoVipRewards, tfSorelVipRewards;
    engine::Weak<engine::Node> iconHolder;
    ItemIcon icon_;
};

class ContinLoginTableView : public ListLayer {
public:
    bool init(engine::Size size);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<ContinLoginItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
};

class ContinLoginDialog : public DailyRewardDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ContinLoginDialog; }
    ContinLoginDialog() : DailyRewardDialog(PelkoProtocol::DRAW_REWARD_CONTINUOUS_LOGIN) {}

    void RefreshContinLoginDialog() { list_->reload(); }

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> listRect, lumoVipRight, sorelVipRight;
    engine::Weak<engine::Label> tfLumoVipRewards, tfSorelVipRewards;
    engine::Weak<ContinLoginTableView> list_;
};

// --- A calendar of two weeks.

class DailySignItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    DailySignItem() : LayoutCell(layout) {}
    void updateItem(const tagSignInReward_Client& row);

private:
    engine::Weak<engine::Node> iconFlag, iconHolder;
    engine::Weak<engine::Label> tfName;
    ItemIcon icon_;
};

class DailySignDialog : public DailyRewardDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DailySignDialog; }
    DailySignDialog() : DailyRewardDialog(PelkoProtocol::DRAW_REWARD_SIGN_IN) {}

    void RefreshDailySignDialog();

protected:
    void _beforeShow() override;

private:
    using Holder = engine::Weak<engine::Node>;
    using Ground = engine::Weak<engine::Sprite>;
    Holder holder1, holder2, holder3, holder4, holder5, holder6, holder7, holder8, holder9, holder10, holder11,
        holder12, holder13, holder14;
    Ground bg1, bg2, bg3, bg4, bg5, bg6, bg7, bg8, bg9, bg10, bg11, bg12, bg13, bg14;
};
