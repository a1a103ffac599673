/*
 * Declares the form for founding a guild, which adds a price, a help button and the founding
 * request to GuildForm; pressCreate asks first, and found sends.
 */
#pragma once

#include "Classes/funcmodules/GuildModule/UI/GuildForm.h"

// Founds a guild for gold.
class GuildCreateDialog : public GuildForm {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildCreateDialog; }

protected:
    void _beforeShow() override;

private:
    void found();
    void pressCreate();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Label> tfCreateIcon, tfCreateMoney;
    engine::Weak<engine::Node> btnHelp;
};
