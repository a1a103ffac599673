/*
 * Shows the pictures of the notices from ads() as pages of a scroll view, with buttons that turn
 * them and a pair of buttons that flips the no-ads setting. Before a showing, updateSrollView
 * builds the pages and names this dialog as the delegate, whose scrollViewInitPage fills a page. A
 * finished turn arrives in scrollViewScrollEnd. Both ways end in updatePage, which derives the
 * page number, the arrows and the close button from the current page.
 */
#include "Classes/funcmodules/AdsModule/UI/AdsDialog.h"

#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"

namespace {

constexpr engine::Size pageSize{872, 500};

}  // namespace

const LayoutBinding AdsDialog::layout{
    "panelAD",
    "UI/Panel/panelAD/panelAD.ccbi",
    {member<&AdsDialog::btnPrev>("btnPrev"), member<&AdsDialog::btnNext>("btnNext"),
     member<&AdsDialog::btnShow>("btnShow"), member<&AdsDialog::btnUnshow>("btnUnshow"),
     member<&AdsDialog::tfPage>("tfPage"), member<&AdsDialog::imgHolder>("imgHolder")},
    {button<&AdsDialog::pressPrev>("pressPrev"), button<&AdsDialog::pressNext>("pressNext"),
     button<&AdsDialog::pressShow>("pressShow"), button<&AdsDialog::pressUnshow>("pressUnshow")},
    &AbstractDialog::layout};

void AdsDialog::_initUI() {
    QueuedDialog::_initUI();
    pages_ = GameScrollView::create();
    pages_->setViewSize(pageSize);
    imgHolder->addChild(pages_);
    btnPrev->setVisible(false);
    btnNext->setVisible(false);
    tfPage->setText("");
    constexpr int beforeThePages = -1;
    // A tap that reaches the pages turns them through scrollViewClick, so the buttons get a touch
    // priority of their own.
    for (engine::Button* button : {btnPrev.get(), btnNext.get(), btnShow.get(), btnUnshow.get()})
        button->setTouchPriority(beforeThePages);
}

void AdsDialog::_beforeShow() {
    QueuedDialog::_beforeShow();
    btnShow->setVisible(!ads()->isNoAds());
    btnUnshow->setVisible(ads()->isNoAds());
    updateSrollView();
}

void AdsDialog::_afterClose() {
    QueuedDialog::_afterClose();
    // Without notices updatePage never runs, so closing sets the mark as well.
    ads()->setFirstAdsTime();
}

// --- The pages with the pictures.

// Called whenever a picture has been downloaded. The player stays on the page that he is looking at.
void AdsDialog::updateSrollView() {
    if (ads()->notices().empty()) return;
    const int page = pages_->getCurPage();
    pages_->createContainer(this, static_cast<int>(ads()->notices().size()), pageSize);
    // updatePage reads the page back from pages_, so it has to be restored first.
    pages_->setCurPage(page);
    updatePage();
}

bool AdsDialog::scrollViewInitPage(GameScrollView*, engine::Node* page, int index) {
    const std::string file = AdsMgr::pictureOf(ads()->notices()[static_cast<size_t>(index)]);
    // A page whose picture isn't on the device yet stays blank until updateSrollView builds the
    // pages again.
    if (engine::Files::get().exists(file)) page->addChild(engine::Sprite::create(file));
    return true;
}

void AdsDialog::scrollViewClick(engine::Point, engine::Point, engine::Node*, int) {
    pages_->scrollToNextPage();
}

void AdsDialog::scrollViewScrollEnd(engine::Node*, int index) {
    engine::log("Current Page=%d", index);
    updatePage();
    enableBtn(true);
}

void AdsDialog::updatePage() {
    // Pages count from 0: of three, page 0 shows "1/3" with only btnNext, and page 2 shows "3/3"
    // with only btnPrev.
    const int page = pages_->getCurPage(), last = pages_->getPageCount() - 1;
    tfPage->setText(engine::formatText("%d/%d", {page + 1, last + 1}));
    btnNext->setVisible(page < last);
    btnPrev->setVisible(page > 0);
    // The mark comes before the question to hasSeenAll, so that the close button takes it into
    // account at once.
    if (page == last) ads()->setFirstAdsTime();
    btnClose->setVisible(ads()->hasSeenAll());
}

void AdsDialog::turn(void (GameScrollView::*toPage)()) {
    // The arrows stay disabled until scrollViewScrollEnd, so a second press can't start a turn
    // during the first.
    enableBtn(false);
    (pages_->*toPage)();
}

void AdsDialog::enableBtn(bool enabled) {
    btnPrev->setEnabled(enabled);
    btnNext->setEnabled(enabled);
}

void AdsDialog::switchOff(bool off) {
    ads()->setNoAds(off);
    btnShow->setVisible(!off);
    btnUnshow->setVisible(off);
}
