#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "protocol/Town.records.h"

// One offer of a friend's stall. It stays open until it is bought.
class TradeBuyDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TradeBuyDialog; }

    void showDialog(const PelkoProtocol::StallSlot& entry, int position);
    void closeIfGone();  // the friend offers other goods now

protected:
    void _beforeShow() override;

private:
    void pressBuy();
    int positionNow() const;

    engine::Weak<engine::Label> name, tfExplain, hasNumber, singlePrice, totalPrice, ownNumber;
    engine::Weak<engine::ColourLayer> productHolder;

    PelkoProtocol::StallSlot entry_{};
    int position_ = 0;
    ItemIcon icon_;
};
