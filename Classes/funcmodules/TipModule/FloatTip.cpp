/*
 * Runs balloons that show an item and a signed number until their animation ends. `show` may enter
 * the balloon with the HUD, and `finish` undoes that and removes it; the two subclasses choose the
 * layout, the sign and the HUD's list.
 */
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"

const LayoutBinding FloatTip::members{
    "", "", {member<&FloatTip::number>("number"), member<&FloatTip::iconHolder>("iconHolder")}, {}};
const LayoutBinding FloatTipDown::layout{
    "aniBallonTip_baseValueLayer", "UI/InnerGame/Ballon/aniBallonTip_baseValue.ccbi", {}, {}, &FloatTip::members};
const LayoutBinding FloatTipUp::layout{
    "aniBallonTip_storageLayer", "UI/InnerGame/Ballon/aniBallonTip_storage.ccbi", {}, {}, &FloatTip::members};

bool FloatTip::init(int itemId, std::string_view amount) {
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    number->setText(amount);
    ItemIcon().show(iconHolder, itemId);
    return true;
}

void FloatTip::show(bool tellHud) {
    // Remembered so that `finish()` leaves the HUD only if the balloon entered it.
    inHud_ = tellHud;
    if (tellHud) enterHud();
    // Without a layout no animation would ever end, so the balloon finishes at once.
    if (!layoutRoot_) return finish();
    addChild(layoutRoot_);
    layoutRoot_->timelines()->setCompleted({this, &FloatTip::finish});
}

void FloatTip::finish() {
    // Comes before the removal, which may drop the last reference to the balloon.
    if (inHud_) leaveHud();
    removeFromParent();
}

bool FloatTipDown::init(int itemId, int value) {
    return FloatTip::init(itemId, "+" + std::to_string(value));
}
void FloatTipDown::enterHud() {
    MainUIMgr::getInstance()->addFloatDown(this);
}
void FloatTipDown::leaveHud() {
    MainUIMgr::getInstance()->removeFloatDown(this);
}

bool FloatTipUp::init(int itemId, int value, bool plus) {
    // The sign is put before the value, so `value` should be positive: 20 without `plus` gives
    // "-20".
    return FloatTip::init(itemId, (plus ? "+" : "-") + std::to_string(value));
}
void FloatTipUp::enterHud() {
    MainUIMgr::getInstance()->addFloatUp(this);
}
void FloatTipUp::leaveHud() {
    MainUIMgr::getInstance()->removeFloatUp(this);
}
