/*
 * Takes a window from opening to closing on top of the panel's show and hide. `show(true)` passes
 * through `_aniIn`, which enters the window in the dialog stack, and then calls `fetch`.
 * `show(false)` passes through `_aniOut`, which sets `closing_` and starts an animation; at its
 * end `_onQuitAniEnd` takes the window off and `_afterClose` cleans up. While `closing_` is set
 * the window counts as not showing, though it may still be visible. Pages and `closeAtOnce` go
 * round the animation.
 */
#include "Classes/framework/UIComponent/AbstractDialog.h"

#include <algorithm>
#include <utility>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "engine/core/Events.h"
#include "engine/draw/Frames.h"
#include "engine/ui/TextField.h"

namespace {

bool holdsTextField(const engine::Node& node) {
    return dynamic_cast<const engine::TextField*>(&node) ||
           std::ranges::any_of(node.children(), [](const auto& child) { return holdsTextField(*child); });
}

}  // namespace

const LayoutBinding AbstractDialog::layout{
    "",
    "",
    {optionalMember<&AbstractDialog::btnClose>("btnClose")},
    {menuItem<&AbstractDialog::onBtnClose>("pressClose"), button<&AbstractDialog::onClose>("pressClose"),
     callFunction<&AbstractDialog::_onQuitAniEnd>("quitAniEnd")}};

AbstractDialog::AbstractDialog() {
    setHolder(layers()->getDialogLayer());
    setTouchEnabled(true);
}

void AbstractDialog::show(bool show) {
    const bool opens = show && !isShowing();
    // Asked before the base call, after which an opened dialog shows anyway. A second `show(true)`
    // thus fetches nothing.
    AbstractPanel::show(show);
    if (!opens || !isShowing()) return;
    lacksAnswer_ = false;
    fetch();
}

void AbstractDialog::answerIsLost() {
    // What he has typed is still to be sent.
    lacksAnswer_ = isShowing() && !holdsTextField(*this);
}

void AbstractDialog::fetch() {
    // The mark is cleared as it is read, so it closes the window once. An override that asks the
    // server anew and doesn't call this one keeps the window open.
    if (std::exchange(lacksAnswer_, false)) show(false);
}

bool AbstractDialog::isShowing() {
    return !closing_ && AbstractPanel::isShowing();
}

void AbstractDialog::SetTouchAbled(bool abled) {
    if (isShowing()) DialogsManager::GetInstanse()->SetBtnEnable(getLayoutRoot(), abled);
}

void AbstractDialog::registerWithTouchDispatcher() {
    auto& touches = engine::TouchDispatcher::get();
    touches.add(this, this, 1, true);
    touches.addCover(this);
}

void AbstractDialog::onEnter() {
    AbstractPanel::onEnter();
    if (!closing_) return;
    // The dialog left the screen while it was closing, for instance because the layers
    // moved to another scene. It closes now.
    closing_ = false;
    // `_aniOut` returns at once while `closing_` is set, so the flag had to be cleared first.
    _aniOut();
}

void AbstractDialog::onExit() {
    engine::TouchDispatcher::get().removeCover(this);
    AbstractPanel::onExit();
    // Off the screen its closing animation stands still. It goes on when the dialog comes back.
    if (closing_) DialogsManager::GetInstanse()->DeleteDialog(this);
}

void AbstractDialog::_aniIn() {
    AbstractPanel::_aniIn();
    playOpenSound();
    if (otherAnimation_) {
        _aniInOther();
    } else {
        getLayoutRoot()->run("in");
    }
    closing_ = false;
    fire("openDialog", GetDialogType());
    DialogsManager::GetInstanse()->AddDialog(this);
}

void AbstractDialog::_aniOut() {
    if (closing_) return;
    closing_ = true;
    // A second tap on a button during the closing animation would act twice.
    DialogsManager::GetInstanse()->SetBtnEnable(getLayoutRoot(), false);
    if (otherAnimation_) {
        _aniOutOther();
    } else {
        playOut("out");
    }
    // Off the stage no `onExit` will follow to take the dialog from the stack.
    if (!onStage()) DialogsManager::GetInstanse()->DeleteDialog(this);
    fire("closeDialog", GetDialogType());
}

void AbstractDialog::playOut(std::string_view timeline) {
    getLayoutRoot()->run(timeline, {this, &AbstractDialog::endClosing});
}

void AbstractDialog::endClosing() {
    // If the timeline has already called "quitAniEnd", the flag is clear and `_afterClose` doesn't
    // run a second time.
    if (closing_) _onQuitAniEnd(nullptr);
}

void AbstractDialog::closeAtOnce() {
    // Must come before `_afterClose`, where derived dialogs report their result.
    forgetAnswer();
    // A dialog that is already closing had its `_beforeClose` from `show(false)`.
    if (isShowing()) _beforeClose();
    _afterClose();
}

void AbstractDialog::showAnew() {
    if (isShowing()) closeAtOnce();
    show(true);
}

void AbstractDialog::showAsPage() {
    if (!getLayoutRoot()) _initUI();
    if (!getLayoutRoot() || isShowing()) return;
    // Unlike `show`, a page is prepared before it is added, and it plays no opening sound and
    // fires no "openDialog".
    _beforeShow();
    AbstractPanel::_aniIn();
    getLayoutRoot()->run("normal");
    closing_ = false;
    DialogsManager::GetInstanse()->AddDialog(this);
    lacksAnswer_ = false;
    fetch();
}

void AbstractDialog::closeAsPage() {
    if (!isShowing()) return;
    _beforeClose();
    playCloseSound();
    // `_afterClose` isn't called, which is why the page keeps its tree for the next time.
    removeFromParent();
    DialogsManager::GetInstanse()->DeleteDialog(this);
}

void AbstractDialog::onBtnClose(engine::Node*) {
    playCloseSound();
    show(false);
}

void AbstractDialog::onClose(engine::Node*, unsigned) {
    playCloseSound();
    show(false);
}

void AbstractDialog::_onQuitAniEnd(engine::Node*) {
    // Removed while `closing_` is still set, so that `onExit` also takes it from the stack. The
    // flag is clear before `_afterClose`, whose overrides may open the dialog again.
    removeFromParent();
    closing_ = false;
    _afterClose();
}

void AbstractDialog::_afterClose() {
    removeFromParent();
    closing_ = false;
    // The layout's tree is freed now, but a currency bar or a list in it may be shown
    // again, and must take touches then.
    DialogsManager::GetInstanse()->SetBtnEnable(getLayoutRoot(), true);
    if (_needRecycle() && getLayoutRoot() && getLayoutRoot()->parent()) {
        getLayoutRoot()->removeFromParent(true);
        // Without a root the next show builds the tree anew through `_initUI`.
        setLayoutRoot(nullptr);
    }
    // Comes after the tree is released, because its pictures count as used until then.
    engine::FrameCache::get().removeUnused();
    engine::TextureCache::get().makeRoom();
    DialogsManager::GetInstanse()->DeleteDialog(this);
}
