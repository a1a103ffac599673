#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "Classes/funcmodules/SailModule/SailData.h"
#include "Classes/funcmodules/SailModule/UI/Ship/ShipLook.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

// A look that the ship can take.
class ShipChangeItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShipChangeItem() : LayoutCell(layout) {}
    void setData(const ShipDrawingData& look, const PelkoProtocol::Ship& ship, bool isSelected);

private:
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Layer> iconHolder;
    engine::Weak<engine::Node> iconSelect;
    engine::Weak<ShipLook> picture_;
};

class ShipChangeTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size, engine::Callback<> selected);
    void updateWithMaterialData(std::vector<ShipDrawingData> looks, const PelkoProtocol::Ship& ship);
    const ShipDrawingData* selected() const;  // null until the player has touched one

private:
    int cellCount() override { return static_cast<int>(looks_.size()); }
    engine::TableCell* createCell() override { return engine::make<ShipChangeItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    engine::Callback<> changed_;
    std::vector<ShipDrawingData> looks_;
    PelkoProtocol::Ship ship_{};
    int selected_ = -1;
};

// A ship takes another look of its grade, for ship paint.
class ShipChangeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipChangeDialog; }

    void UpdateDialog(const PelkoProtocol::Ship& ship);

protected:
    void _initUI() override;

private:
    void showPaint();
    void ShowSelectSkin();
    void pressLevelUp();
    void pressInfoTip(engine::Node* sender, unsigned event);
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Label> tfLevel_current, tfPlaneLevel, tfLevel_next, tfShipLevelNext, tfCost,
        tfMaterialNum;
    engine::Weak<engine::Layer> thumbHolder_current, thumbHolder_next, materialHolder;
    engine::Weak<engine::Node> groupNext, iconDefault, barBg, barBgNext;
    engine::Weak<engine::Sprite> barYellow, barYellowNext;
    engine::Weak<engine::Button> btnChange, btnHelp;

    engine::Weak<ShipLook> picture_, nextPicture_;
    engine::Weak<engine::ProgressBar> bar_, nextBar_;
    engine::Weak<ShipChangeTableView> list_;
    PelkoProtocol::Ship ship_{};
};

// The old look turns into the new one.
class ShipChangeEffectDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipChangeEffectDialog; }

    void showDialog(uint32_t oldShipId, uint32_t newShipId);

protected:
    void _beforeShow() override;
    void playOpenSound() override;
    std::string sharedText() const override;

private:
    void changeItem();
    void showShip(int id);

    engine::Weak<engine::Layer> iconHolder;
    engine::Weak<engine::Sprite> picture_;
    int oldShipId_ = 0, newShipId_ = 0;
};
