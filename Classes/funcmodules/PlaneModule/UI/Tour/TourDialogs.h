#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// Tells the player that the terminal for tours is open now.
class TourOpenDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourOpenDialog; }

protected:
    void _beforeShow() override;
};

// The code of a flight: its owner chooses it, and a friend who wants to load something enters it.
class TourPasswordDialog : public StagePasswordDialog {
public:
    DialogType GetDialogType() override { return DialogType::TourPasswordDialog; }
    void showDialogEx(bool own, int password, uint64_t owner, uint32_t planeIndex);

protected:
    void __updateView() override;
    void _onPressOk(engine::Node* sender, unsigned event) override;

private:
    uint32_t plane_ = 0;
};

// Shows a friend's flight that takes no goods at the moment.
class TourPlaneInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourPlaneInfoDialog; }

    void showDialog(uint32_t flight);

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void showTime();
    void pressAvata(engine::Node* sender, unsigned event);
    void pressInfoTip();

    engine::Weak<engine::Label> tfName, tfLevel, tfPlaneLevel, tfLeftTime, tfPlayerName1, tfPlayerName2;
    engine::Weak<engine::Node> spIcon, ndTime, tfStateBoard, tfStateAward, avatarHolder1, avatarHolder2,
        vipShellHolder1, vipShellHolder2;
    engine::Weak<engine::Button> btnInfoTip;
    PlayerFace helpers_[2];
    uint32_t flight_ = 0;
};
