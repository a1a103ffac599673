#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/MoorModule/MoorData.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

class MoorTableView;
class VehicleImage;

// One of the goods: how many there are, and how many are to be collected. A held button goes on counting.
class MoorDialogItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MoorDialogItem() : LayoutCell(layout) {}
    void SetData(const MoorRewardData& line, MoorTableView* list);

private:
    void pressDel(engine::Node* sender, unsigned event);
    void pressAdd(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> thumbHolder;
    engine::Weak<engine::Label> tfLoadValue, tfNumber, tfName;
    engine::Weak<engine::Button> btnDel;
    ItemIcon icon_;
    engine::Weak<MoorTableView> list_;
};

class MoorTableView : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<> changed);
    void SetData(std::vector<MoorRewardData> lines);  // stays where it was scrolled to
    const std::vector<MoorRewardData>& lines() const { return lines_; }
    int load() const;                 // of what is chosen
    bool hasMoreFor(int room) const;  // that isn't chosen

    void chooseAll(bool all);
    void step(int row, int by);
    // As long as a finger holds the button.
    void pressed(int row, int by, unsigned event);

private:
    int cellCount() override { return static_cast<int>(lines_.size()); }
    engine::TableCell* createCell() override { return engine::make<MoorDialogItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<MoorRewardData> lines_;
    engine::Callback<> changed_;
};

// A berth: the ship that lies there or is about to, and in the end the goods that it has gathered.
class MoorDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MoorDialog; }

    // For an empty berth the record names the player's ship that may moor there.
    void showDialog(const PelkoProtocol::MoorPos& berth);
    void berthsHaveChanged();
    uint16_t berth() const { return berth_.wPosID; }  // its number
    void UpdateTime();
    void setCrew(std::vector<int> crew);  // the residents who will sail along

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void UpdateUI();
    void showShip();
    void showCrew();
    void showGoods();
    void showOwner();
    void _updateLoad();
    MoorItemStatus status() const;  // of the berth as it is now
    int capacity() const;

    void pressInfoTip(engine::Node* sender, unsigned event);
    void pressVisit();
    void pressKickOff();
    void pressGetBack();
    void pressPark();
    void pressCrew();
    void pressCheck();
    void PressRewards();

    engine::Weak<engine::Label> name, tfLevel, tfShipLevel, tfLoadValue, tfTime, tfCrewBuff, tfLoadBar, playerName,
        tfVisitorLevel;
    engine::Weak<engine::Node> thumbHolder, crewHolder1, crewHolder2, avatarHolder, rewradsGroup, parkGroup,
        parkDoneGroup, iconAddCrew_1, iconAddCrew_2, vipShellHolder, helpInfo, home, other, parkDone_sub,
        collectGroup, ParkDone, barBg, bar_holder;
    engine::Weak<engine::Sprite> barYellow, bar_bar;
    engine::Weak<engine::Button> btnPark, btnVisit, btnRewards, btnCheck0, btnCheck1;

    engine::Weak<VehicleImage> picture_;
    engine::Weak<engine::ProgressBar> levelBar_, loadBar_;
    engine::Weak<engine::Sprite> crewPictures_[2];
    engine::Weak<MoorTableView> goods_;
    PlayerFace face_;

    PelkoProtocol::MoorPos berth_{};
    std::vector<int> crew_;
};
