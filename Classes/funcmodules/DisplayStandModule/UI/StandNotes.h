#pragma once

#include "Classes/framework/UIComponent/NoteDialog.h"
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
class DisplayStandLikeTip : public NoteDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandLikeTip; }

protected:
    void _beforeShow() override;

private:
    engine::Weak<engine::Label> sendCount, recCount;
};
