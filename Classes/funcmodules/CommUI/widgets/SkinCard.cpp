/*
 * Shows a skin's name and state on a card and finds the bonuses that a skin brings. Derived cards
 * call `showSkin` for the state and put their own image into the sprite from `picture`.
 */
#include "Classes/funcmodules/CommUI/widgets/SkinCard.h"

#include <algorithm>

const LayoutBinding SkinCard::layout{
    "",
    "",
    {member<&SkinCard::tfName>("tfName"), member<&SkinCard::holder>("holder"),
     member<&SkinCard::imgNormal>("imgNormal"), member<&SkinCard::imgUsed>("imgUsed"),
     member<&SkinCard::spNotHave>("spNotHave"), member<&SkinCard::spUsed>("spUsed"),
     member<&SkinCard::btnUse>("btnUse")},
    {}};

void SkinCard::showSkin(std::string_view name, bool isWorn, bool isOwned) {
    tfName->setText(name);
    imgNormal->setVisible(!isWorn);
    imgUsed->setVisible(isWorn);
    spUsed->setVisible(isWorn);
    spNotHave->setVisible(!isOwned);
    btnUse->setVisible(!isWorn);
    // A skin that isn't owned keeps its button, but disabled; a worn one has none.
    btnUse->setEnabled(isOwned);
}

// `scale` counts only at the first call; later calls return the same sprite unchanged.
engine::Sprite* SkinCard::picture(float scale) {
    if (!picture_) {
        picture_ = engine::Sprite::create();
        picture_->setScale(scale);
        holder->addChild(picture_);
    }
    return picture_;
}

// If a kind is listed twice, the first entry counts.
int skinBonus(std::span<const tagAttrValue> bonuses, int kind) {
    const auto found = std::ranges::find(bonuses, kind, &tagAttrValue::dwAttrID);
    return found == bonuses.end() ? 0 : found->iValue;
}
