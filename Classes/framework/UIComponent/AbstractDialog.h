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
    // For a dialog that celebrates something new: if it is still open, it closes first, then opens with the news.
    void showAnew();
    // Takes the dialog off the screen within this call and tells nobody its result. For a logout.
    void closeAtOnce();

    // The line broke while the player waited in this window for an answer. What he wished may be done, and what
    // the window shows is old, so that he would pay for it once more.
    void answerIsLost();
    // A window that doesn't ask anew for what it shows closes after such a login.
    void fetch() override;

    bool isShowing() override;
    void onEnter() override;
    void onExit() override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return true; }

protected:
    virtual void onBtnClose(engine::Node* sender);
    virtual void onClose(engine::Node* sender, unsigned event);
    virtual void _onQuitAniEnd(engine::Node*);
    // Called when the dialog has closed. Derived dialogs call this one first, then report their result.
    virtual void _afterClose();
    // Called by `closeAtOnce`: forgets who waits for this dialog's result.
    virtual void forgetAnswer() {}
    virtual bool _needRecycle() { return true; }
    // Plays a timeline that closes the dialog, for `_aniOutOther`. The dialog is closed at its end, whether or
    // not the timeline calls "quitAniEnd".
    void playOut(std::string_view timeline);
    virtual void _aniInOther() {}
    virtual void _aniOutOther() {}
    void _aniIn() override;
    void _aniOut() override;

    // For a dialog that is one page of a window with tabs: it appears and disappears at once, and keeps its tree.
    void showAsPage();
    void closeAsPage();

    // The dialog will open and close with `_aniInOther` and `_aniOutOther`
    // instead of the timelines "in" and "out".
    void useOtherAnimation() { otherAnimation_ = true; }

    engine::Weak<engine::MenuItem> btnClose;

private:
    void endClosing();

    bool lacksAnswer_ = false;
    bool otherAnimation_ = false;
    bool closing_ = false;  // from the start of the close animation until its end
};
