#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"
#include "protocol/Ships.records.h"

// What has become of a ship: its picture and grade.
class ShipResultDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    void showDialog(const PelkoProtocol::Ship& ship);

protected:
    void _beforeShow() override;
    void playOpenSound() override;
    std::string sharedText() const override;

    PelkoProtocol::Ship ship_{};

private:
    virtual engine::Label* gradeLabel() const = 0;
    engine::Weak<engine::Layer> iconHolder;
};

// A new level.
class ShipUpgradeDialog : public ShipResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipUpgradeDialog; }

protected:
    void _beforeShow() override;

private:
    engine::Label* gradeLabel() const override { return tfStar; }
    engine::Weak<engine::Label> tfLevel, tfStar;
};

// A new stage.
class ShipUpStageDialog : public ShipResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipUpStageDialog; }

private:
    engine::Label* gradeLabel() const override { return tfLevel; }
    engine::Weak<engine::Label> tfLevel;
};
