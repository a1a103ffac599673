/*
 * Declares the garage window and the card it uses for cars and parts. The window holds the data
 * and the three pages; a card gets a copy of one item through setData() and acts on that copy
 * alone. The public methods of the window take in changes from outside, while the private ones
 * redraw from garage_ or answer presses. Opening asks for fresh data, and closing empties it
 * again.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "Classes/funcmodules/MapItemModule/parking/CarCard.h"

// Just Weak handles to these two are kept here, so their names are enough; code that calls them
// needs their definitions.
class GarageSkinTableView;
class VehicleDrawingTable;

// A card of the garage, with what can be done with the car.
class GarageTableItem : public CarCard {
public:
    static const LayoutBinding layout;
    GarageTableItem() : CarCard(layout) {}
    void setData(const GarageItemData& item);

private:
    // Expects a car that has a row in the table and is not mere material; setData() checks this
    // before the call.
    void showState(const PelkoProtocol::CarInfo& car);
    void pressSale();
    void pressGo();
    void pressUpgrade();
    void pressStageUp();
    void pressChange();

    engine::Weak<engine::Button> btnSale, btnUpgrade, btnGo, btnStageUp, btnChange;
};

class GarageTableView : public DataList<GarageTableItem, GarageItemData> {
public:
    // The cells have the size of those in the list of looks, which lies in the same holder.
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {310, 465}, .grid = false}); }
};

// The values are the positions of the tabs as _initUI() builds them, so both have to be changed
// together.
enum GARAGE_PAGE { GARAGE_CARS = 0, GARAGE_SKINS = 1, GARAGE_DRAWINGS = 2 };

// The player's cars, the looks of his lots, and the drawings of other models.
class GarageDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GarageDialog; }

    void selectPage(GARAGE_PAGE page);
    const PelkoProtocol::GarageInfo& getGarage() const { return garage_; }  // empty while the window is closed

    // --- What the answers change.

    void updateDialog(const PelkoProtocol::GarageInfo& garage);
    void updateCapacity(int most);
    void updateParkingTimes();
    void upgradeCar(int carIndex, int level);
    void upgradeCarByParts(const PelkoProtocol::CarInfo& car, const PelkoProtocol::AcceInfo& parts);
    void deleteCar(int carIndex);
    void stageUpCar(int carIndex, int newCarId);
    void reloadSkinData();   // called when the player owns other skins than before
    void refreshSkinData();  // called when the lots have got another skin
    void updataCarDrawingData(bool reload);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void fetchAnew() override;
    void _beforeClose() override;

private:
    PelkoProtocol::CarInfo* find(uint32_t carIndex);
    void updataFilter();
    void updateSkinNum();
    // An unlocked drawing counts as owned, a locked one as missing.
    enum class Drawings { all, owned, missing };
    void showDrawings(Drawings which, bool fromStart = true);
    int priceOfRoom() const;

    void pressTimesAddNumber();
    void pressCarAddNumber();
    void pressTab(engine::Node* sender);
    void pressDrawAll() { showDrawings(Drawings::all); }
    void pressOn() { showDrawings(Drawings::owned); }
    void pressOff() { showDrawings(Drawings::missing); }

    engine::Weak<engine::Node> baseValueHolder, contentHolder2, contentHolder3, spTimes, spCount, spSkinNum,
        carDrawingInfo, SubMenuGroup, filterBtn;
    engine::Weak<engine::Label> tfTodayTimes, tfTimesMoney, tfCarNumber, tfNumberMoney, tfSkinNum, tfDrawCount;
    engine::Weak<engine::MenuItem> btnGarage, btnGarageSkin, btnGarageDraw;
    engine::Weak<engine::Button> btnTimesAddNumber, btnCarAddNumber, btnAllDraw, btnOn, btnOff;

    // Holds arrays of which only the first bNumber cars and bAcceNum stacks count; the entries
    // behind them may be leftovers of removed ones.
    PelkoProtocol::GarageInfo garage_;
    Tabs tabs_;
    engine::Ref<MoneyUI> money_;
    // Made together with the window, unlike money_, because the layout binds it as a widget and
    // needs it when it is loaded.
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    engine::Weak<GarageTableView> cars_;
    engine::Weak<GarageSkinTableView> skins_;
    engine::Weak<VehicleDrawingTable> drawings_;
};
