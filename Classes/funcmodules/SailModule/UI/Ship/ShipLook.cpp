/*
 * Shows a ship's look with the first picture that can be loaded, fitted into its holder.
 */
#include "Classes/funcmodules/SailModule/UI/Ship/ShipLook.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "engine/core/Format.h"

ShipLook* ShipLook::createIn(engine::Node* holder) {
    auto* const look = engine::make<ShipLook>();
    // Added at once, because show measures the parent.
    holder->addChild(look);
    return look;
}

void ShipLook::show(int look, uint32_t shipId) {
    const std::string paths[] = {engine::formatText("ship/%d_shop.png", {look}),
                                 engine::formatText("ship/%d.png", {look}),
                                 PelkoUtil::GetIconPathByID(static_cast<int>(shipId)), "icon/defaultImg.png"};
    // From the best match to the last resort: look 12 tries "ship/12_shop.png", then
    // "ship/12.png", the ship's own icon and the default image. Fitting comes afterwards, as it
    // depends on the size of the picture found.
    for (const std::string& path : paths) {
        if (setPicture(path)) break;
    }
    PelkoUtil::fitInto(this, parent()->contentSize(), 1);
}
