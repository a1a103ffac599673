/*
 * Declares a queued dialog that is also the delegate of its own scroll view: the view asks it for
 * the content of pages and reports clicks and the end of a scroll.
 */
#pragma once

#include "Classes/framework/UIComponent/GameScrollView.h"
#include "Classes/funcmodules/CommUI/popup/QueuedDialog.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// The pictures of current activities, one a page. The first time on a day they can only be closed on the last one.
class AdsDialog : public QueuedDialog, public GameScrollViewDelegate {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::AdsDialog; }

    void updateSrollView();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    bool scrollViewInitPage(GameScrollView* view, engine::Node* page, int index) override;
    void scrollViewClick(engine::Point offset, engine::Point touch, engine::Node* page, int index) override;
    void scrollViewScrollEnd(engine::Node* page, int index) override;

    void updatePage();
    // Takes the scroll method to call, so that both arrows share the locking of the buttons.
    void turn(void (GameScrollView::*toPage)());
    void enableBtn(bool enabled);
    void pressPrev() { turn(&GameScrollView::scrollToPrePage); }
    void pressNext() { turn(&GameScrollView::scrollToNextPage); }
    // btnShow is visible while isNoAds() is false, so its press sets the flag to true; pressUnshow
    // does the reverse.
    void pressShow() { switchOff(true); }
    void pressUnshow() { switchOff(false); }
    void switchOff(bool off);

    engine::Weak<engine::Button> btnPrev, btnNext, btnShow, btnUnshow;
    engine::Weak<engine::Label> tfPage;
    engine::Weak<engine::Node> imgHolder;
    // Held weakly: as a child of imgHolder the view lives in the node tree.
    engine::Weak<GameScrollView> pages_;
};
