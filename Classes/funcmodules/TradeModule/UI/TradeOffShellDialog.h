#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "protocol/Town.records.h"

// Takes goods off the player's stall and back into the warehouse, for a fee.
class TradeOffShellDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TradeOffShellDialog; }

    void showDialog(const PelkoProtocol::StallSlot& entry, int position);
    void closeIfGone();  // somebody has bought it meanwhile

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void pressOffShelf();
    int positionNow() const;

    engine::Weak<engine::Label> name, number, price, totalPrice, money;
    engine::Weak<engine::ColourLayer> productHolder;

    PelkoProtocol::StallSlot entry_{};
    int position_ = 0;
    ItemIcon icon_;
};
