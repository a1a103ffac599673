#pragma once

#include "Classes/funcmodules/MapItemModule/dialog/StageDialog.h"

// A stage with whoever dances there.
class StagePartnerDialog : public StageDialog {
public:
    static const LayoutBinding layout;

protected:
    void showPartner();  // who dances with the owner, and how that goes

    engine::Weak<engine::Node> daceGroup, NoDanceGroup, dancingGroup, doneGroup, subGroup, home, parkDone_sub,
        avatarHolder, vipShellHolder;
    engine::Weak<engine::Label> tfProfitEnd, tfVisitorLevel, playerName, playerName2;
};
