#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Info/PassengerTable.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"
#include "rules/PlaneEarnings.h"

class VehicleImage;

// A plane on an apron: whose it is, what it has earned, who sits in it, and what the player can do there. The
// owner of the apron looks after the passengers; a visitor flies along, or calls his own plane home.
class PlaneInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneInfoDialog; }

    void showDialog(int apron);  // of the town on screen

    // These show what has changed on the apron that is shown.
    void updatePassword();
    void updatePassenger();
    void closeDialog() { show(false); }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    // As it stands now; null when the plane has left, even if another one has landed.
    const PelkoProtocol::Apron* apron() const;
    void showPlane(const PelkoProtocol::Apron& apron);
    void showGroups(const PelkoProtocol::Apron& apron);
    void showBoarding(const PelkoProtocol::Apron& apron);
    void showTime(const PelkoProtocol::Apron& apron);
    void setEditing(bool isEditing);
    void tick();
    void passengersKnown(engine::Object*) { seats_->sortAgain(); }

    void pressInfoTip();
    void pressHelp(engine::Node* sender, unsigned event);
    void pressBoard();
    void pressPCSet();
    void pressPCDel();
    void pressPassengerEdit() { setEditing(true); }
    void pressPassengerEditDone() { setEditing(false); }
    void pressSendBack();
    void pressCallBack();
    void pressAvatar();
    void pressRewards();

    engine::Weak<engine::Node> ListRect, thumbHolder;
    engine::Weak<engine::Label> tfPlaneName, tfLevel, tfPlaneLevel, tfLeftTime, tfFreeSeat, tfPassCode, playerName,
        playerName2, tfVisitorLevel, tfVisitorLevel2;
    engine::Weak<engine::Node> barBg, avatarHolder, vipShellHolder, avatarHolder2, vipShellHolder2, OwnerGroup,
        OtherGroup, PlaneOwerGroup, BoardingCompleteGroup, BoardingInfoGroup, ownerOptionGroup, iconTimesOut,
        iconTodayDone, iconFull, icon1, icon2, icon3, icon4;
    engine::Weak<engine::Label> tfValue1, tfValue2, tfValue3, tfValue4;
    engine::Weak<engine::Sprite> barYellow;
    engine::Weak<engine::Button> btnInfoTip, btnBoard, btnPassengerEdit, btnPassengerEditDone, btnPCDel, btnPCSet,
        btnRewards, btnHelp, btnPlayerInfo;

    engine::Weak<PlanePassengerTableView> seats_;
    PlayerFace planeOwner_, townOwner_;
    Timer timer_;
    int position_ = 0;
    uint64_t owner_ = 0;  // whose plane it shows, and which of his
    uint32_t plane_ = 0;
};
