#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"

// Tells that the player has opened one more slot.
class DisplayStandOpenSuccDlg : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandOpenSuccDlg; }

    void openSuccDlg(int slot, int gain);

private:
    engine::Weak<engine::Label> position, prosperity;
};

// Tells that the player has opened his stand, which he can share.
class DisplayStandShareDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandShareDialog; }

    void showDialog() { show(true); }

protected:
    void playOpenSound() override;
    std::string sharedText() const override { return "icon/display_enter.png"; }
};

// Shown during a visit: how many likes the player can still give today, and how many his own stand can still get.
// The next touch closes it.
class DisplayStandLikeTip : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandLikeTip; }

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void touched(engine::Object*) { show(false); }

    engine::Weak<engine::Label> sendCount, recCount;
};
