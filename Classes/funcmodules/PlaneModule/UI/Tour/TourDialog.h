/*
 * Declares the window of the tour terminal: a list of planes, and the details of the one that is
 * selected. A press on a cell travels as a flight number through the Selected callback, the one
 * type that the cells and the list share. The window keeps such a number in selected_, and its
 * private lookups give the record, the plane, the state and the goods that belong to it. Separate
 * update methods cover the times, the code, the crew and the load, so that a caller can name the
 * part that has changed.
 */
#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/UI/AirportPage.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

class VehicleImage;

// These numbers are compared directly with the bState of a plane's record, so they can't be
// renumbered freely. A plane with bState 4, for example, makes TourInfoDialog offer the award
// instead of the countdown.
enum TOUR_PLANE_STATE { PLANE_AT_TERMINAL = 2, PLANE_ON_TOUR = 3, PLANE_IS_BACK = 4 };

// A plane at the terminal.
class TourTableItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    using Selected = engine::Callback<uint32_t>;
    TourTableItem() : LayoutCell(layout) {}
    void setData(uint32_t flight, bool isSelected, Selected selected);

private:
    // Reports whatever flight_ holds at the moment of the press, so a cell that is used again for
    // another row must be filled for that row first.
    void pressTourItem() { selected_(flight_); }

    engine::Weak<engine::Label> tfLevel;
    engine::Weak<engine::Node> spIcon, iconSailing, iconFree, iconComplete;
    engine::Weak<engine::Button> btnTourItem;
    engine::Weak<VehicleImage> picture_;
    Selected selected_;
    uint32_t flight_ = 0;
};

class TourTableView : public ListLayer {
public:
    bool init(engine::Size size, TourTableItem::Selected selected);
    void setData(std::vector<uint32_t> flights, uint32_t selected);

private:
    // The number of rows follows flights_, so whoever changes the vector must also have the list
    // drawn again.
    int cellCount() override { return static_cast<int>(flights_.size()); }
    // Makes a cell without data. Its content comes from fillCell, which is told the row.
    engine::TableCell* createCell() override { return engine::make<TourTableItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    TourTableItem::Selected touched_;
    std::vector<uint32_t> flights_;
    uint32_t selected_ = 0;
};

// The tour terminal: its planes, and for one of them the crew, the code, the load, the time and the next step.
class TourDialog : public AirportPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourDialog; }
    TourDialog();

    void showDialog(uint32_t flight);
    // Gives 0, the starting value of selected_, as long as no flight has been selected.
    uint32_t getSelect() const { return selected_; }

    // Show anew what has changed.
    void updateDialog();
    void updateFlightTimes();
    void updatePwd();
    void updateNpc();
    void updateLoadItem();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    using Flight = TourApronData::Flight;
    const Flight* flight() const;  // the selected one; null for none
    const PelkoProtocol::Plane* plane() const;
    int state() const;
    int room() const;  // for goods
    const tagLoadItem_Client* goods() const;

    void selectInfo(uint32_t flight);
    void updatePlaneInfo();
    void updateBtn();
    void updateTime();
    void updateHelp();
    void tick();

    void pressPCSet();
    void pressPCDel();
    void pressInfoTip();
    void pressInfo();
    void pressGo();
    void pressBack();
    void pressLoadItem();
    void pressAddNpc();
    void pressAddTimes();
    void pressFillItem();
    void pressAvatar(engine::Node* sender, unsigned event);
    void pressItemBg();

    engine::Weak<engine::Node> lyTourTableViewHolder, spNull, spLeft, spRight, barBg, spItem1, spItem2, spItem3,
        spWaitLoad, ndItem, ndTime, avatarHolder1, avatarHolder2, vipShellHolder1, vipShellHolder2, spIcon;
    engine::Weak<engine::Sprite> barYellow, spNpc1, spNpc2;
    engine::Weak<engine::Label> tfTimes, tfTimesAddMoney, tfLevel, tfPlaneLevel, tfPassCode, tfItemNum, tfFillItem,
        tfLeftTime;
    engine::Weak<engine::Button> btnAddTimes, btnInfoTip, btnInfo, btnGetAward, btnGo, btnBack, btnPCSet, btnPCDel,
        btnFillItem, btnLoadItem, btnItemBg, btnAddNpc1, btnAddNpc2;

    engine::Weak<TourTableView> list_;
    engine::Weak<VehicleImage> picture_;
    engine::Weak<engine::ProgressBar> bar_;
    // One face for each pair of holders: avatarHolder1 with vipShellHolder1, and avatarHolder2
    // with vipShellHolder2.
    PlayerFace helpers_[2];
    uint32_t selected_ = 0;
    Timer timer_;
    int secondsToFetch_ = 0;
    std::ptrdiff_t inTheAir_ = 0;  // planes that are on tour
};
