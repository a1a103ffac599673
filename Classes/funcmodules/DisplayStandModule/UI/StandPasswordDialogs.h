#pragma once

#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"
#include "engine/ui/Button.h"

// The code of a display stand: its owner chooses it, and a visitor enters it.
class DisplayStandPasswordDlg : public StagePasswordDialog {
public:
    DialogType GetDialogType() override { return DialogType::DisplayStandPasswordDlg; }

protected:
    void __updateView() override;
    void _onPressOk(engine::Node* sender, unsigned event) override;
};

// Whether the player's stand is locked for visitors, and with which code.
class DisplayStandPasswordSettingDlg : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandPasswordSettingDlg; }

    void showDlg(int password);  // below 1: none yet
    void updataDlgShow(int password);

private:
    void pressOK();
    void pressCancel();

    engine::Weak<engine::Label> info;
    engine::Weak<engine::Button> btnOK, btnCancel;
    int password_ = 0;
};
