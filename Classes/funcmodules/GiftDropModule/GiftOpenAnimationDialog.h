#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "protocol/Items.records.h"

// The box shakes and bursts; then the server is asked for what was in it.
class GiftOpenAnimationDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GiftOpenAnimationDialog; }

    void setData(const PelkoProtocol::Item& gift) { gift_ = gift; }

protected:
    void _beforeShow() override;
    void _onQuitAniEnd(engine::Node* sender) override;

private:
    void boxIsOpen() { show(false); }

    PelkoProtocol::Item gift_{};
};
