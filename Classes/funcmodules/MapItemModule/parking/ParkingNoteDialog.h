#pragma once

#include "Classes/framework/UIComponent/NoteDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "engine/draw/Label.h"

// A small window beside the garage button during a visit: it tells how often the player may still park today, and
// sells one more time for diamonds.
class ParkingNoteDialog : public NoteDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ParkingNoteDialog; }

    void updateDialog(const PelkoProtocol::GarageInfo& garage);
    void updateDialog();  // called when the times have changed

protected:
    void _initUI() override;
    void fetch() override;

private:
    void press();

    engine::Weak<engine::Label> parkingNumber, buyNumber;
    engine::Weak<engine::Node> btn, words, reachMax, noCar;
    bool hasCar_ = true;
};
