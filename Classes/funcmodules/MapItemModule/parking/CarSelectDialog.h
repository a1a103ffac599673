#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/MapItemModule/parking/CarCard.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"

class CarSelectTableItem : public CarCard {
public:
    static const LayoutBinding layout;
    CarSelectTableItem() : CarCard(layout) {}
    void setData(const GarageItemData& item, SELECT_DIALOG_PARA purpose);
};

class CarSelectTableView : public ListLayer {
public:
    using Chosen = engine::Callback<const GarageItemData&>;
    bool init(engine::Size size, Chosen chosen);
    void renewData(std::vector<GarageItemData> items, SELECT_DIALOG_PARA purpose);

private:
    int cellCount() override { return static_cast<int>(items_.size()); }
    engine::TableCell* createCell() override { return engine::make<CarSelectTableItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<GarageItemData> items_;
    SELECT_DIALOG_PARA purpose_ = SELECT_CAR_TO_PARK;
    Chosen chosen_;
};

// The player picks a car of his garage: to park it with a friend, or as material for another one.
class CarSelectDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CarSelectDialog; }

    // To be called before the window is shown. `parameter` is the parking lot, or the car that is being upgraded.
    void setPara(SELECT_DIALOG_PARA purpose, int parameter);
    void updateDialog(const PelkoProtocol::GarageInfo& garage);

protected:
    void _initUI() override;
    void fetch() override;
    void _beforeClose() override;

private:
    bool isOffered(const PelkoProtocol::CarInfo& car) const;
    void updataFilter();
    void gradeChosen();
    void chosen(const GarageItemData& item);
    bool park(const PelkoProtocol::CarInfo& car);  // false: the window stays open
    bool takeMaterial(const GarageItemData& item);

    engine::Weak<engine::Node> listRect, info_NoCar, noFreeCar;
    engine::Weak<CarSelectTableView> list_;
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    std::vector<GarageItemData> items_;
    PelkoProtocol::CarInfo upgraded_;
    SELECT_DIALOG_PARA purpose_ = SELECT_CAR_TO_PARK;
    int parameter_ = -1;
    float materialsLeftAt_ = 0;  // how far the list of materials was scrolled when it closed
};
