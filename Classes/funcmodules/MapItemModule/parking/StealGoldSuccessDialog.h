/*
 * Declares a share dialog that holds one theft's rank and fee from `showDialog` until its labels
 * are filled.
 */
#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"

// Tells the player how much gold he has taken from a parked car.
class StealGoldSuccessDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StealGoldSuccessDialog; }

    void showDialog(int rank, int fee);

protected:
    void _beforeShow() override;
    void playOpenSound() override;
    std::string sharedText() const override;

private:
    void pressTell();

    // Bound by name through `layout`; the weak pointers don't keep the nodes alive.
    engine::Weak<engine::Label> tf1, tf2, tfValue;
    engine::Weak<engine::Node> btnTell;
    int rank_ = 0, fee_ = 0;
};
