/*
 * Fills a small page with an outfit's name and its wearer's picture, and places it where the given
 * anchor stands. init builds the nodes from the layout, and setData relies on them, so it has to
 * come second. While the page takes touches it also covers what lies below, until the first touch
 * removes it and onExit gives up the cover.
 */
#include "Classes/funcmodules/CommUI/itempage/AvatarPairInfoPage.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "data/Texts.h"
#include "data/tables/AvatarConfigData.h"

namespace {

constexpr int textGoesWith = 447;
constexpr int beforeDialogs = -3;

}  // namespace

const LayoutBinding AvatarPairInfoPage::layout{"avatarTip",
                                               "UI/InnerGame/Tip/avatarTip.ccbi",
                                               {member<&AvatarPairInfoPage::infoTf>("infoTf"),
                                                member<&AvatarPairInfoPage::imgAvatarHolder>("imgAvatarHolder")},
                                               {}};

bool AvatarPairInfoPage::init() {
    Layer::init();
    if (LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this)) addChild(root);
    return true;
}

void AvatarPairInfoPage::setData(engine::Node* anchor, int avatarId, int gender) {
    DeafSpot::allUnderFinger();
    setTouchEnabled(true);
    const auto* outfit = config<AvatarConfigData>().GetAvatarConfigRefByID(avatarId);
    // Touches are already enabled here, so a page for an unknown id stays unfilled but can still
    // be closed.
    if (!outfit) return;
    infoTf->setText(gameText(textGoesWith, {gender ? outfit->szMaleName : outfit->szFemaleName}));
    // The gender picks both the name and the picture: avatar 12 with gender 1 gets the male name
    // and "Npc/12_1_ui.png".
    avatar_.show(imgAvatarHolder, engine::formatText("Npc/%d_%d_ui.png", {avatarId, gender}));
    // The anchor's position counts within its parent, so the parent has to convert it.
    if (anchor && anchor->parent()) setPosition(anchor->parent()->toWorld(anchor->position()));
}

void AvatarPairInfoPage::registerWithTouchDispatcher() {
    auto& touches = engine::TouchDispatcher::get();
    touches.add(this, this, beforeDialogs, true);
    touches.addCover(this);  // the touch that closes the page must not press a button below it
}

void AvatarPairInfoPage::onExit() {
    Layer::onExit();
    engine::TouchDispatcher::get().removeCover(this);
}

bool AvatarPairInfoPage::touchBegan(engine::Touch*) {
    removeFromParent();
    return true;
}
