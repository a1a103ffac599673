/*
 * Declares the window of a parked car and the list of thieves inside it. ParkingMgr gives the
 * window a lot before showing it, then calls updateDialog whenever the lots change or a second
 * passes for that lot. The window hands the live record on to the list, which keeps the thieves'
 * user ids and draws a face for each. The members that the layout names are weak references, bound
 * through the LayoutBinding tables.
 */
#pragma once

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "rules/CarIncome.h"

// A thief of parking gold.
class StealParkingGoldItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    StealParkingGoldItem() : LayoutCell(layout) {}
    void setData(uint64_t uid) { face_.show(uid, {.head = avatarHolder, .vipFrame = vipShellHolder}, true); }

private:
    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    PlayerFace face_;
};

// A row is an index into thieves_, and both drawing and touching a cell go through playerAt. A
// touched cell opens that player's profile.
class StealGoldTableView : public PeopleList {
public:
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {104, 100}, .grid = false}); }
    void setData(const PelkoProtocol::Parkinglot& lot);

private:
    int cellCount() override { return static_cast<int>(thieves_.size()); }
    engine::TableCell* createCell() override { return engine::make<StealParkingGoldItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;
    // Doesn't check the row: it must be from 0 to cellCount() - 1.
    uint64_t playerAt(int row) override { return thieves_[static_cast<size_t>(row)]; }

    // User ids in the order of the lot's record. It also serves setData as the last state to
    // compare with.
    std::vector<uint64_t> thieves_;
};

// A car in a lot of the town on screen: whose it is, what it earns, and who has stolen of that.
class ParkingInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ParkingInfoDialog; }

    void setData(int lot);  // before it is shown
    // ParkingMgr uses it to pass on only the seconds of the lot that this window shows.
    int getLotIndex() const { return lot_; }
    // The lot's record has changed, or a second has passed. When that car is gone, the window goes, too.
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    const PelkoProtocol::Parkinglot* parkedCar() const;  // null when it is gone
    void showCar(const PelkoProtocol::Parkinglot& lot);
    void showIncome(const PelkoProtocol::Parkinglot& lot);
    void showState(const PelkoProtocol::Parkinglot& lot);
    // Either event means that the window closes, so the object sent along isn't read.
    void leave(engine::Object*) { show(false); }

    void pressVisit();
    void pressGetBack();
    void pressKickOff();
    void pressDetail();
    void pressPlayerInfo();
    void pressSteal();
    void pressGet();

    engine::Weak<engine::Node> barBg, thumbHolder, avatarHolder, vipShellHolder, goldGain, expGain, heartGain,
        home, other, parkDone_sub, parkDone_parking, parkDone_steal, parkDone_stealing, parkDone_protect,
        tfHomeStealInfo, tfFriendStealInfo, infoStealingHome, infoStealingFriend, infoStolen, infoThiefFull,
        holderThief;
    engine::Weak<engine::Sprite> barBlue, barYellow;
    engine::Weak<engine::Label> name, tfMoneyGain, tfExpGain, tfHeartGain, tfMoneyGainAdd, tfExpGainAdd,
        tfHeartGainAdd, tfTime, tfProtectTime, tfMoneyStolen, tfLevel, tfVisitorLevel, playerName;
    engine::Weak<engine::Button> btnGetBack, btnVisit, btnDetail, btnGet, btnSteal, btnPlayerInfo;

    // Counted from 0; -1 until setData is called.
    int lot_ = -1;
    // The town on screen at setData. Without it, the same lot number in another town could be
    // taken for this lot.
    Place place_;
    PelkoProtocol::Parkinglot opened_;  // as it was when the window opened
    // Set by showIncome and read by showState. It holds the car's whole income while it is
    // earning, and the lot's share afterwards.
    CarIncome income_;
    engine::Weak<VehicleImage> picture_;
    VehicleLevelBar bar_;
    PlayerFace owner_;
    // Made in _initUI inside holderThief, so showState may run only after that.
    engine::Weak<StealGoldTableView> thieves_;
};
