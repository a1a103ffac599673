/*
 * Declares the settings dialog, whose button handlers mostly pass a new on/off value to one setter
 * per setting. The setter then swaps the visible button of the pair and saves or sends the value.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// Sound, account and help.
class SystemSettingDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    static SystemSettingDialog* create() { return engine::make<SystemSettingDialog>(); }
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SystemSettingDialog; }

protected:
    void _initUI() override;
    void _beforeShow() override;
    // Drops a logout that was asked for but not yet carried out, so that the next close is an
    // ordinary one.
    void forgetAnswer() override { logoutRequested_ = false; }
    void _afterClose() override;

private:
    void showAddLumo();
    void setMusic(bool on);
    void setEffects(bool on);
    void setAddLumo(bool on);

    // Of each pair only the button that changes the setting is shown: "on" while it is off.
    void _onOpenBtn1() { setMusic(true); }
    void _onCloseBtn1() { setMusic(false); }
    void _onOpenBtn2() { setEffects(true); }
    void _onCloseBtn2() { setEffects(false); }
    void _onLogout();
    // Guests see a button of their own, but leave the same way.
    void _onGuestLogout() { _onLogout(); }
    void _onProtocol();
    void _onBBS();
    void _onHelp();
    // This pair works the other way round: the "on" button is visible while the setting is on, so
    // pressing it turns the setting off.
    void _onAddLumoOn() { setAddLumo(false); }
    void _onAddLumoOff() { setAddLumo(true); }
    void _onPressService();
    void _onPressProvision();

    bool logoutRequested_ = false;  // the logout runs once the dialog has closed

    // The layout's nodes own these; a weak pointer turns null when its node is freed.
    engine::Weak<engine::Button> btnMusicOn, btnMusicOff, btnSfxOn, btnSfxOff, btnAddLumoOn, btnAddLumoOff;
    engine::Weak<engine::Control> btnLogout, btnGuestLogout, btnService, btnBBS, btnHelp;
    engine::Weak<engine::Sprite> iconLumo, iconSorel, spService, addLumoGroup;
    engine::Weak<engine::Label> tfVersion, tfPhone;
};
