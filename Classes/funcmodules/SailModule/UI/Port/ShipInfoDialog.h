/*
 * Declares the dialog for a ship in a friend's port. showDialog picks the port and draws it;
 * afterwards updateDialog is for changed port data and updateTime for the clock alone. Both look
 * the port up by the stored number, so they may be called after the ship has left.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/SailModule/UI/Common/ShipCard.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/ui/Button.h"

// A ship in a friend's port: who sails along, and whether the player can.
class ShipInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipInfoDialog; }

    void showDialog(uint32_t portId);
    void updateDialog();
    void updateTime();

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    const PelkoProtocol::Port* port() const;  // null when its ship has left
    // Gives the single group to show, or null for a ship state that it doesn't know.
    engine::Node* stateOf(const PelkoProtocol::Port& port);
    void _updateState(const PelkoProtocol::Port& port);
    void _updateVisitor(const PelkoProtocol::Port& port);
    // Handler for the events that are registered in _beforeShow and removed in _beforeClose.
    void leave(engine::Object*);

    void pressInfoTip(engine::Node* sender, unsigned event);
    void pressVisit();
    void pressRide();
    void pressAvatar();

    // Kept instead of a pointer to the port, which is looked up anew for each use.
    uint32_t portId_ = 0;
    ShipCard ship_;
    PlayerFace visitor_;
    engine::Weak<engine::Label> tfName, playerName, tfLevel, tfShipLevel, tfStrength, tfLeftTime, tfVisitorLevel,
        tfNeedLevel, tfNeedGameLevel;
    engine::Weak<engine::Node> thumbHolder, avatarHolder, barBg, vipShellHolder, subInfoGroup, stateCompleteGroup,
        stateNeedLevelGroup, stateDoneTodayGroup, stateOutTodayGroup, stateOtherBoatGroup, stateSailingGroup,
        stateFreeGroup;
    engine::Weak<engine::Sprite> barYellow;
    engine::Weak<engine::Button> btnVisit, btnRide, btnRide_sailing;
};
