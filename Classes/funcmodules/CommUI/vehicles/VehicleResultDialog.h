#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"

// What has become of a vehicle: its picture, its grade, and a level, if it is about that. Derived windows name
// their layout, whose table ends in `&VehicleResultDialog::layout`.
class VehicleResultDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    void showDialog(int id, int level);

protected:
    void _beforeShow() override;
    void playOpenSound() override;
    std::string sharedText() const override;

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfLevel;
    engine::Weak<engine::Label> tfStar;  // only where `tfLevel` is a number; else that is the grade
    int id_ = 0, level_ = 0;
};
