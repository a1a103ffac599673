#pragma once

#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/framework/UIComponent/DialogType.h"
#include "engine/ui/Menu.h"

// The base of every window that opens over the game. A module makes it once and keeps it; `show(true)` plays the
// layout's "in", `show(false)` its "out", whose last call "quitAniEnd" takes it off and frees the layout's tree.
//
// A derived dialog has a table of its own (see LayoutBinding.h) that ends in `&AbstractDialog::layout`.
class AbstractDialog : public AbstractPanel {
public:
    static const LayoutBinding layout;  // what every dialog's layout may have
    AbstractDialog();

    virtual DialogType GetDialogType() { return {}; }
    // Switches the layout's controls on or off; the dialog stack does that.
    virtual void SetTouchAbled(bool abled);

    void show(bool show) override;
    // A celebration of something new: one that is still open makes room for it.
    void showAnew();
    // Off the screen within this call, and nobody hears an answer: for a logout.
    void closeAtOnce();

    bool isShowing() override;
    void onEnter() override;
    void onExit() override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return true; }

protected:
    virtual void onBtnClose(engine::Node* sender);
    virtual void onClose(engine::Node* sender, unsigned event);
    virtual void _onQuitAniEnd(engine::Node*);
    // Derived dialogs report their result after this.
    virtual void _afterClose();
    // Whoever waits for this dialog's result is gone.
    virtual void forgetAnswer() {}
    virtual bool _needRecycle() { return true; }
    // For `_aniOutOther`: the window is closed by the timeline's end, whether or not it calls "quitAniEnd".
    void playOut(std::string_view timeline);
    virtual void _aniInOther() {}
    virtual void _aniOutOther() {}
    void _aniIn() override;
    void _aniOut() override;

    // As a page of a window whose other tab was open: it comes and goes at once, and keeps its tree.
    void showAsPage();
    void closeAsPage();

    void useOtherAnimation() {
        otherAnimation_ = true;
    }  // `_aniInOther` and `_aniOutOther` instead of the timelines

    engine::Weak<engine::MenuItem> btnClose;

private:
    void endClosing();

    bool otherAnimation_ = false;
    bool closing_ = false;  // from the start of the close animation until its end
};
