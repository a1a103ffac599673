#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "engine/draw/Label.h"

// Tells the player that a car has gained a level, or has become one of the next grade.
class CarLevelUpDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CarLevelUpDialog; }

    void showDialog(const PelkoProtocol::CarInfo& car);

protected:
    void _beforeShow() override;
    void playOpenSound() override;
    std::string sharedText() const override;

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfLevel;
    PelkoProtocol::CarInfo car_;
};
