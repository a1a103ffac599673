/*
 * Shows pictures through one sprite, made on first use and kept until `clear`, with the item's
 * path coming from PelkoUtil.
 */
#include "Classes/framework/util/ItemIcon.h"

#include "Classes/framework/util/PelkoUtil.h"

void ItemIcon::show(engine::Node* holder, int itemId) {
    show(holder, PelkoUtil::GetIconPathByID(itemId));
}

void ItemIcon::show(engine::Node* holder, std::string_view picture) {
    if (!holder) return;
    if (!sprite_) {
        sprite_ = engine::Sprite::create();
        holder->addChild(sprite_);
    }
    // Another item's picture must not stand in for a missing one.
    if (!sprite_->setPicture(picture)) sprite_->setTexture(nullptr);
    // Pictures differ in size, so every change needs a new fit.
    PelkoUtil::fitInto(sprite_, holder->contentSize());
}

void ItemIcon::clear() {
    if (sprite_) sprite_->removeFromParent();
    sprite_ = nullptr;
}
