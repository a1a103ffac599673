#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// A car that may be used up for the next grade of another.
struct CarQualityData {
    PelkoProtocol::CarInfo car;
    bool isReady = false;  // its level is high enough
    bool isSelected = false;
};

class CarStageUpItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    CarStageUpItem() : LayoutCell(layout) {}
    void setData(const CarQualityData& data);

private:
    engine::Weak<engine::Label> tfName, tfLevel_current, tfLevel;
    engine::Weak<engine::Node> thumbHolder, iconDisabledMask, iconSelect;
    engine::Weak<VehicleImage> picture_;
};

class CarStageUpTableView : public ListLayer {
public:
    using Touched = engine::Callback<CarQualityData&>;
    bool init(engine::Size size, Touched touched);
    void updateWithMaterialData(std::vector<CarQualityData> cars);
    std::vector<int> selected() const;  // their places in the garage

private:
    int cellCount() override { return static_cast<int>(cars_.size()); }
    engine::TableCell* createCell() override { return engine::make<CarStageUpItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<CarQualityData> cars_;
    Touched touched_;
};

// A car becomes one of the next grade; others of its present grade are used up for it.
class CarStageUpDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CarStageUpDialog; }

    void setData(const PelkoProtocol::CarInfo& car, const PelkoProtocol::GarageInfo& garage);

protected:
    void _initUI() override;

private:
    std::vector<CarQualityData> candidates(const PelkoProtocol::GarageInfo& garage) const;
    int needed() const;  // how many cars have to be used up
    void touched(CarQualityData& data);
    void pressStageUp();

    engine::Weak<engine::Node> materialHolder, thumbHolder, thumbHolderNext;
    engine::Weak<engine::Label> tfLevel, tfLevelNext, tfDefaultInfo, tfSelected;
    engine::Weak<engine::Button> btnStageUp;
    engine::Weak<CarStageUpTableView> list_;
    PelkoProtocol::CarInfo car_;
};
