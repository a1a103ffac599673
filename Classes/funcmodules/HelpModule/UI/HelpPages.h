#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// Friends who ask for help. Those who have got it are marked.
class HelpTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(const std::vector<PelkoProtocol::BegFriend>& friends);

private:
    int cellCount() override { return static_cast<int>(friends_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;
    uint64_t playerAt(int row) override { return friends_[static_cast<size_t>(row)].ullUid; }

    std::vector<PelkoProtocol::BegFriend> friends_;
};

// Who needs help with his production, and what helping brings. The page for parking works the same way.
class HelpProduceDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    explicit HelpProduceDialog(int kind = PelkoProtocol::ENROLL_PRODUCE) : kind_(kind) {}
    DialogType GetDialogType() override { return DialogType::HelpProduceDialog; }

    // `given` is how often the player has helped, `rewarded` how often it takes for the reward, and `free` how
    // often it costs nothing.
    void updateView(int given, int rewarded, int free, const std::vector<PelkoProtocol::BegFriend>& friends);
    void updateReward(bool isTaken, const PelkoProtocol::ItemList& reward);

protected:
    void _initUI() override;
    void fetch() override;

private:
    void _onClickMenuItem(engine::Node* tab);
    void _onPressReward();
    void _onPressNeedHelp();
    void _onPressRefresh();

    const int kind_;
    engine::Weak<engine::Node> helpGroup, parkingGroup, rewardIconHolder;
    engine::Weak<engine::MenuItem> btnHelp, btnParking;
    engine::Weak<engine::Node> listRect3;
    engine::Weak<engine::Label> tfTargetNumber, tfRewardsValue, tfFreeHelpTimes, tfFreeParkingTimes;
    engine::Weak<engine::Control> btnGetRewards, btnMine, btnMine2;
    engine::Weak<HelpTableView> list_;
    ItemIcon reward_;
    int64_t mayRefresh_ = 0;  // when the list may be refreshed again
};

class HelpParkingDialog : public HelpProduceDialog {
public:
    HelpParkingDialog() : HelpProduceDialog(PelkoProtocol::ENROLL_PARKING) {}
    DialogType GetDialogType() override { return DialogType::HelpParkingDialog; }
};
