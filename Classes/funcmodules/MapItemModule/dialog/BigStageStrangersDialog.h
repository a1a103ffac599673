/*
 * Adds to StagePartnerDialog what a guest needs, with setStrangersData supplying the dance that
 * _updateView displays.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/dialog/StagePartnerDialog.h"

// The stage of a visited town: the player dances there, watches, or stops.
class BigStageStrangersDialog : public StagePartnerDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BigStageStrangersDialog; }

    void setStrangersData(const bigStage& dance) { setDance(dance); }

protected:
    void _updateView() override;

private:
    void pressStartDance();
    void pressQuit();
    void pressAddTimes();

    // At most one of them shows: both need a running dance, one with the player as partner and the
    // other with anyone else.
    engine::Weak<engine::Node> dancingSelfGroup, dancingOtherGroup;
    engine::Weak<engine::Label> tfTimes, tfAddTimesMoney;
    engine::Weak<engine::Button> btnAddTimes, btnInvite;
    engine::Weak<engine::Sprite> infoTimesMax;
};
