#pragma once

#include <optional>

#include "Classes/funcmodules/SailModule/UI/Common/ShipCard.h"
#include "Classes/funcmodules/SailModule/UI/DockPage.h"
#include "Classes/funcmodules/SailModule/UI/Port/PortShipTable.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// The ships in the player's ports: where they are, who sails along, and what they bring home.
class PortDialog : public DockPage {
public:
    static const LayoutBinding layout;
    PortDialog() : DockPage(Tab::port, helpText) {}
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PortDialog; }

    void showDialog(int portId);
    void updateDialog(int portId = -1);  // the port to show; -1: the one that is shown already
    void updateTime();

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getDockBtnPos();
    engine::Point getFirstShipPos();
    engine::Point getBeginSailBtnPos();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    static constexpr int helpText = 299;
    static constexpr int crewPlaces = 3;

    const PelkoProtocol::Port* port() const;  // null when its ship has left
    const PelkoProtocol::Port* choosePort(int portId) const;
    void updateSelectedPort(const PelkoProtocol::Port& port);
    void updateList();
    void chosen(const PelkoProtocol::Port& port, int row);
    void _updateState(const PelkoProtocol::Port& port);
    void _updateShipInfo(const PelkoProtocol::Ship& ship);
    void _updateNpc(const PelkoProtocol::Port& port);
    void _updatePsw(const PelkoProtocol::Port& port);
    void _updateVisitor(const PelkoProtocol::Port& port);
    void _updateSailValue(engine::Object* = nullptr);
    void leave(engine::Object*);

    void pressSailStart();
    void pressSailDetail();
    void pressSailCancel();
    void pressAskLeave();
    void pressPCSet();
    void pressPCDel();
    void pressCrew();
    void pressInfoTip(engine::Node* sender, unsigned event);
    void pressAvatar();

    int selected_ = -1;  // the port that is shown
    // Where the list was scrolled to when a ship was chosen, and how many ships it had.
    std::optional<float> listOffset_;
    size_t listCount_ = 0;

    PortShipTable* list_ = nullptr;
    ShipCard ship_;
    PlayerFace visitor_;
    engine::Weak<engine::Node> subMenuHolder, shipThumbHolder, avatarHolder, crewHolder1, crewHolder2, crewHolder3,
        barBg, contentGroup, iconDefault, friendGroup, vipShellHolder;
    engine::Weak<engine::Label> tfRep, tfShipStarLevel, tfShipStrength, tfShipLevel, tfLeftTime, tfPassCode,
        tfShipProfit, name, tfFreindInfo;
    engine::Weak<engine::Sprite> barYellow, iconSailing, iconComplete, iconFree, iconAddCrew_1, iconAddCrew_2,
        iconAddCrew_3;
    engine::Weak<engine::Button> btnPCSet, btnPCDel, btnCrew1, btnCrew2, btnCrew3, btnAskLeave, btnSailStart,
        btnSailCancel, btnSailDetail, btnGetRewards;
};
